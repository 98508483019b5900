// Tells the player once when the game can't be saved as usual.
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/Component.h"

namespace Core {
class ModalsController;
}
namespace Korvane::Persistence {
class Storage;
}

namespace Game::UI {

class Stage;

class SavingUI : public Engine::Component {
public:
    static void Describe(Engine::Description<SavingUI>& d);

protected:
    void OnStart() override { TellAll().Forget(); }

private:
    Engine::Task<> TellAll();

    Core::ModalsController* modals = nullptr;
    Korvane::Persistence::Storage* storage = nullptr;
    Stage* stage = nullptr;
};

} // namespace Game::UI
