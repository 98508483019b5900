// "quest": Pip hands over his list and steps aside.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/UI/Tutorial/PointingScenario.h"

namespace Game::Controller {
class GarbageController;
class GiftController;
} // namespace Game::Controller
namespace Game::UI {
class BankUI;
}

namespace Game::UI::Tutorial {

class Quest final : public PointingScenario {
public:
    std::string ScenarioName() const override { return "quest"; }

    // "hudQuestsPath" has a group that may be faded out until then; "hudQuestPath": the list in it,
    // whose first entry is lit up.
    static void Describe(Engine::Description<Quest>& d);

protected:
    void Prepare() override;
    Engine::Task<> WaitForStartAsync() override;
    Engine::Task<> ExecuteAsync() override;
    void CleanUp() override;

private:
    Engine::Task<> SpeakAsync(Engine::Ref<Engine::SceneObject> quest);

    Data::ModuleId* outroModule = nullptr;
    std::string hudQuestsPath, hudQuestPath;
    // Injected.
    BankUI* bankUI = nullptr;
    Controller::GarbageController* garbage = nullptr;
    Controller::GiftController* gift = nullptr;
};

} // namespace Game::UI::Tutorial
