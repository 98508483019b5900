// "build": a hero has no room yet, and the next one is free.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/UI/Tutorial/PointingScenario.h"

namespace Game::View {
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
    // Whoever will live there has dozed off on the plot, also when the player has left and come back since.
    void LetHeroDoze(const View::ModuleView& room) const;
    Engine::Task<> BuyAsync(View::ModuleView& room);

    Data::ModuleId* roomModule = nullptr;
    int roomModuleIndex = 3;
    View::UnitsView* unitsView = nullptr; // injected
    Engine::Ref<View::ModuleVacantView> sign;
};

} // namespace Game::UI::Tutorial
