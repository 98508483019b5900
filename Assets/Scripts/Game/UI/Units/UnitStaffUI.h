// One kind of staff in the staff window: how many there are, what they cost, and the buttons to hire and dismiss.
#pragma once

#include "Core/Trade/IMoney.h"
#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <vector>

namespace Core {
class TradeButton;
}
namespace Engine {
class Button;
class Graphic;
class Icon;
class Rectangle;
} // namespace Engine
namespace Game::Controller {
class IParam;
class IParamsContainer;
class SkinsController;
class StaffDuties;
class UnitController;
class UnitGroupsController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class ParamId;
class ParamsInfo;
class UnitInfo;
} // namespace Game::Data
namespace Game::View {
class LocationView;
class UnitsView;
class UnitView;
} // namespace Game::View
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class UnitStaffUI final : public Engine::Component {
public:
    // To be called before it starts.
    void Init(const Data::UnitInfo& info) { unitInfo = &info; }
    const Data::UnitInfo* UnitInfo() const { return unitInfo; }
    Core::TradeButton* HireButton() const { return hireButton.Get(); }
    Engine::Button* FireButton() const { return fireButton.Get(); }
    // What one of that kind costs in an hour, below 0.
    static double SalaryOf(const Data::UnitInfo& kind, const Data::ParamsInfo& params);
    // What all of them cost.
    Korvane::Helpers::ReactiveValue<double> SalaryTotal;

    // All may be left out. "panel" and "panelForegrounds" have colours for a kind of which there is nobody, and for all
    // others; "emptyWarnings" are to be seen when there is nobody, "fullWarning" when no more may come, "fireLock" in
    // place of the fire button while nobody can be spared; "fireLabel" on that button says what it does, and asks
    // whether the player means it; "hiredParamId" and "firedParamId" count.
    static void Describe(Engine::Description<UnitStaffUI>& d);

protected:
    void OnStart() override;

private:
    void ShowKind();
    void ShowFace();
    void CheckNewUnit(Controller::UnitController* unit);
    void UpdateUI();
    void UpdateFireButton(int count);
    void UpdateSalary(int count);
    void UpdatePrice();
    void BuyUnit(const Core::Money& price, bool success);
    void Land(View::UnitView* unit);
    void PressFire();
    void LabelFire(const char* text, const char* color);
    void RemoveUnit();
    void Count(const Data::ParamId* id);

    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Rectangle> avatar;
    Engine::Ref<Korvane::Localization::LocalizeText> titleLabel, descriptionLabel, countLabel, salaryLabel,
        salaryTotalLabel, fireLabel, fireLock;
    Engine::Ref<Engine::Graphic> panel;
    Engine::Color panelEmptyColor, panelNormalColor, panelEmptyForegroundColor, panelNormalForegroundColor;
    std::vector<Engine::Ref<Engine::Graphic>> panelForegrounds;
    std::vector<Engine::Ref<Engine::SceneObject>> emptyWarnings;
    Engine::Ref<Engine::SceneObject> fullWarning;
    Data::ParamId *hiredParamId = nullptr, *firedParamId = nullptr;
    Engine::Ref<Core::TradeButton> hireButton;
    Engine::Ref<Engine::Button> fireButton;
    // Injected.
    Controller::IParamsContainer* params = nullptr;
    Controller::UnitsController* units = nullptr;
    Controller::UnitGroupsController* groups = nullptr;
    Controller::StaffDuties* duties = nullptr;
    Controller::SkinsController* skins = nullptr;
    const Data::ParamsInfo* paramsInfo = nullptr;
    View::LocationView* locationView = nullptr;
    View::UnitsView* unitsView = nullptr;

    const Data::UnitInfo* unitInfo = nullptr;
    Controller::IParam* unitCapacity = nullptr; // none when the group has no capacity of its own
    Engine::Tween answering;                    // as long as the next tap on the fire button dismisses somebody
};

} // namespace Game::UI
