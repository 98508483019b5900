// "upgrade": the next hero's bed is made of straw, and the better one is free.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/UI/Tutorial/PointingScenario.h"

namespace Game::UI {
class ModuleToggle;
class ModuleUpgradeModal;
} // namespace Game::UI

namespace Game::UI::Tutorial {

class Upgrade final : public PointingScenario {
public:
    std::string ScenarioName() const override { return "upgrade"; }

    static void Describe(Engine::Description<Upgrade>& d);

protected:
    void Prepare() override { ActivateWindows(false); }
    Engine::Task<> WaitForStartAsync() override { co_return; }
    Engine::Task<> ExecuteAsync() override;

private:
    Engine::Task<> UpgradeAsync(View::ModuleView& room, View::ModuleView& part);
    // Points at the part's toggle until it is chosen. No other can be.
    Engine::Task<> ChooseAsync(Engine::Ref<ModuleUpgradeModal> upgrade, const View::ModuleView* part) const;

    Data::ModuleId *roomModule = nullptr, *upgradeModule = nullptr;
};

} // namespace Game::UI::Tutorial
