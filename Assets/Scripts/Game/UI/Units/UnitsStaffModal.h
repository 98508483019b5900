// The window in which players hire and dismiss: a row for each kind of staff that can work in the location now.
#pragma once

#include "engine/scene/Template.h"

#include <vector>

namespace Engine {
class Button;
class Rectangle;
class ScrollView;
} // namespace Engine
namespace Game::Controller {
class LocationController;
class UnitGroupsController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class UnitId;
class UnitInfo;
class UnitsGroup;
class UnitsInfo;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ParamUI;
class UnitStaffUI;

class UnitsStaffModal final : public Engine::Component {
public:
    Engine::Button* CloseButton() const { return closeButton.Get(); }
    const std::vector<UnitStaffUI*>& UnitUIs() const { return unitUIs; }
    // Scrolls to the row of that kind, also when the window has only just been shown.
    void Highlight(const Data::UnitId* unitId);

    // "staffGroup": whose kinds are listed; "unitStaffUI": the template of a row; "unitsPlace" in "unitsScrollRect",
    // which is no higher than its rows; "staffCountUI" and "salaryLabel" may be left out; "closeButton".
    static void Describe(Engine::Description<UnitsStaffModal>& d);

protected:
    void OnStart() override;

private:
    void UpdateCount(double count);
    void UpdateSalary();

    Engine::Ref<Engine::Button> closeButton;
    Data::UnitsGroup* staffGroup = nullptr;
    Engine::Ref<Engine::ScrollView> unitsScrollRect;
    Engine::Ref<Engine::Rectangle> unitsPlace;
    Engine::Template unitStaffUI;
    Engine::Ref<ParamUI> staffCountUI;
    Engine::Ref<Korvane::Localization::LocalizeText> salaryLabel;
    // Injected.
    Engine::Scope* container = nullptr;
    Controller::LocationController* location = nullptr;
    const Data::UnitsInfo* unitsInfo = nullptr;
    Controller::UnitGroupsController* groups = nullptr;
    Controller::UnitsController* units = nullptr;

    std::vector<UnitStaffUI*> unitUIs;
    double unlistedSalary = 0;                 // of those who have no row
    const Data::UnitId* highlighted = nullptr; // none: the first of whom there is nobody, else the top
};

} // namespace Game::UI
