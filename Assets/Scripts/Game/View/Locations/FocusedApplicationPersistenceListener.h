// Saves when the player turns to something else: nobody knows whether they come back.
#pragma once

#include "engine/runtime/Event.h"
#include "engine/scene/Component.h"

namespace Korvane::Persistence {
class Distributor;
}

namespace Game::View {

class FocusedApplicationPersistenceListener final : public Engine::Component {
public:
    static void Describe(Engine::Description<FocusedApplicationPersistenceListener>& d);

protected:
    void OnCreate() override;

private:
    Engine::Task<> SaveAfter(Engine::Event<bool>& event, bool isLeaving);

    Korvane::Persistence::Distributor* distributor = nullptr; // injected
};

} // namespace Game::View
