#include "Game/View/Locations/FocusedApplicationPersistenceListener.h"

#include "engine/runtime/Program.h"
#include "packages/persistence/Distributor.h"

namespace Game::View {

void FocusedApplicationPersistenceListener::OnCreate() {
    Engine::Program& program = Engine::Program::Current();
    SaveAfter(program.OnFocus, false).Forget();
    SaveAfter(program.OnPause, true).Forget();
}

// Not before all others have heard of it: a film that is over pays in that moment.
Engine::Task<> FocusedApplicationPersistenceListener::SaveAfter(Engine::Event<bool>& event, bool isLeaving) {
    for (;;) {
        const bool value = co_await event.Next();
        if (value == isLeaving && distributor)
            distributor->Save(true); // nobody looks, so the disk may take its time
    }
}

void FocusedApplicationPersistenceListener::Describe(Engine::Description<FocusedApplicationPersistenceListener>& d) {
    d.Bases<Component>();
    d.Injected(&FocusedApplicationPersistenceListener::distributor);
}

} // namespace Game::View
