#include "Game/View/Locations/FocusedApplicationPersistenceListener.h"

#include "engine/runtime/Program.h"
#include "packages/persistence/Distributor.h"

namespace Game::View {

void FocusedApplicationPersistenceListener::OnCreate() {
    Engine::Program& program = Engine::Program::Current();
    program.OnFocus.AddListener(this, [this](bool hasFocus) {
        if (!hasFocus)
            Save();
    });
    program.OnPause.AddListener(this, [this](bool paused) {
        if (paused)
            Save();
    });
}

void FocusedApplicationPersistenceListener::Save() {
    if (distributor)
        distributor->Save(true); // nobody looks, so the disk may take its time
}

void FocusedApplicationPersistenceListener::Describe(Engine::Description<FocusedApplicationPersistenceListener>& d) {
    d.Bases<Component>();
    d.Injected(&FocusedApplicationPersistenceListener::distributor);
}

} // namespace Game::View
