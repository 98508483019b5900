// "build": a hero has no room yet, and the next one is free.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/UI/Tutorial/PointingScenario.h"

namespace Game::Controller {
class NecessitiesController;
}
namespace Game::View {
class InteractablePlace;
class ModuleVacantView;
class UnitsView;
} // namespace Game::View

namespace Game::UI::Tutorial {

class Build final : public PointingScenario {
public:
    std::string ScenarioName() const override { return "build"; }

    // "roomModuleIndex": the last room that it may be.
    static void Describe(Engine::Description<Build>& d);

protected:
    void Prepare() override {}
    Engine::Task<> WaitForStartAsync() override { co_return; }
    Engine::Task<> ExecuteAsync() override;
    void CleanUp() override;

private:
    View::ModuleView* FindRoom() const;
    // Whoever will live there dozes on the plot until the room stands, however long the player thinks, and also when he
    // has left and come back since.
    Engine::Task<> LetHeroDoze(const View::ModuleView& room) const;
    // Who does so already, or else who could.
    View::UnitView* FindDozing(const View::InteractablePlace& plot) const;
    Engine::Task<> BuyAsync(View::ModuleView& room);

    Data::ModuleId* roomModule = nullptr;
    int roomModuleIndex = 3;
    // Injected.
    Controller::NecessitiesController* necessities = nullptr;
    View::UnitsView* unitsView = nullptr;

    Engine::Ref<View::ModuleVacantView> sign;
};

} // namespace Game::UI::Tutorial
