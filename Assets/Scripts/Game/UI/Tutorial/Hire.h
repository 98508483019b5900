// "hire": one cook is not enough, and the second one is free.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/UI/Tutorial/PointingScenario.h"

namespace Game::Controller {
class UnitsController;
}
namespace Game::UI {
class UnitStaffUI;
class UnitsStaffModal;
} // namespace Game::UI
namespace Game::View {
class UnitsView;
}

namespace Game::UI::Tutorial {

class Hire final : public PointingScenario {
public:
    std::string ScenarioName() const override { return "hire"; }

    // "hudShowBottomPanelPath": a panel that may be faded out until then.
    static void Describe(Engine::Description<Hire>& d);

protected:
    void Prepare() override { HideOnHUD(hudHidePaths); }
    Engine::Task<> WaitForStartAsync() override { co_return; }
    Engine::Task<> ExecuteAsync() override;
    void CleanUp() override;

private:
    bool HasHelp() const;
    Engine::Task<> LetCookStir() const;
    Engine::Task<> HireAsync(Engine::Ref<UnitsStaffModal> staff);
    // Leaves the player no other choice than that kind. None when it can't be hired.
    UnitStaffUI* OfferOnly(const UnitsStaffModal& staff, const Data::UnitId* unit) const;

    Data::UnitId* unitToHire = nullptr;
    Data::ModuleId* cameraFocusModule = nullptr;
    std::string hudShowBottomPanelPath, hudShowHireButtonPath;
    // Injected.
    Controller::UnitsController* units = nullptr;
    View::UnitsView* unitsView = nullptr;
};

} // namespace Game::UI::Tutorial
