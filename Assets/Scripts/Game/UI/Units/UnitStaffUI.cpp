#include "Game/UI/Units/UnitStaffUI.h"

#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Skins/SkinsController.h"
#include "Game/Controller/Units/StaffDuties.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitGroupsController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsGroupInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "Game/UI/Controls/ButtonColor.h"
#include "Game/UI/Controls/Hop.h"
#include "Game/UI/Units/Portrait.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsDeliveryView.h"
#include "Game/View/Units/UnitsView.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

using Data::ParamEffect;
using Data::ParamIds;
using Korvane::Helpers::Show;

void UnitStaffUI::OnStart() {
    Object().name = unitInfo->unit->Name();
    ShowKind();
    unitCapacity = groups->TryGetCapacity(unitInfo->Group());
    if (unitCapacity)
        unitCapacity->OnChanged.AddListener(this, &UnitStaffUI::UpdateUI);
    units->OnUnitAdded.AddListener(this, &UnitStaffUI::CheckNewUnit);
    units->OnUnitRemoved.AddListener(this, &UnitStaffUI::CheckNewUnit);
    duties->OnChanged.AddListener(this, &UnitStaffUI::UpdateUI);
    skins->OnSelectedSkin.AddListener(this, [this](const auto&) { ShowFace(); }); // the wardrobe opens from here
    groups->OnQuotaAdded.AddListener(this, &UnitStaffUI::UpdatePrice);
    if (hireButton)
        hireButton->OnTraded.AddListener(this, &UnitStaffUI::BuyUnit);
    if (fireButton)
        fireButton->OnClick.AddListener(this, &UnitStaffUI::PressFire);
    UpdateUI();
}

void UnitStaffUI::ShowKind() {
    if (icon) {
        icon->SetName(unitInfo->Icon());
        icon->SetColor(unitInfo->IconColor());
    }
    ShowFace();
    Say(titleLabel, unitInfo->unit->ToLocalizationId());
    Say(descriptionLabel, unitInfo->unit->ToLocalizationDescriptionId());
}

void UnitStaffUI::ShowFace() {
    if (avatar && unitInfo->Avatar())
        ShowPortrait(unitInfo->Avatar(), *avatar, skins->TryGetGroupSkin(*unitInfo->Group()).get());
}

// Others of the group matter, too: they may have taken the free hire.
void UnitStaffUI::CheckNewUnit(Controller::UnitController* unit) {
    if (unit->Info().Group() == unitInfo->Group())
        UpdateUI();
}

void UnitStaffUI::UpdateUI() {
    const int count = units->GetCountAll(unitInfo->unit);
    // Whoever came while there were more posts stays.
    const int capacity = std::max(unitCapacity ? int(unitCapacity->Value()) : unitInfo->amountMax, count);
    if (countLabel)
        countLabel->SetArguments({count, capacity});
    UpdateSalary(count);
    UpdatePrice();
    UpdateFireButton(count);
    if (hireButton)
        hireButton->Object().SetActive(count < capacity);
    Show(fullWarning, count >= capacity);
    for (const auto& warning : emptyWarnings)
        Show(warning, count == 0);
    if (panel)
        panel->SetColor(count > 0 ? panelNormalColor : panelEmptyColor);
    for (const auto& foreground : panelForegrounds)
        foreground->SetColor(count > 0 ? panelNormalForegroundColor : panelEmptyForegroundColor);
}

void UnitStaffUI::UpdateFireButton(int count) {
    const bool isLocked = count > 0 && duties->IsNeeded(*unitInfo->Group());
    if (fireButton)
        fireButton->Object().SetActive(count > 0 && !isLocked);
    if (!fireLock)
        return;
    fireLock->Object().SetActive(isLocked);
    if (isLocked)
        fireLock->SetID(units->Info().TryGet(unitInfo->Group())->buttonLocalizationId);
}

double UnitStaffUI::SalaryOf(const Data::UnitInfo& kind, const Data::ParamsInfo& params) {
    const Data::ParamInfo* const money = params.TryGet(ParamIds::MoneySoft());
    const Data::ParamId* const income = money ? money->TryGet(Data::LinkedParamPurpose::Generator) : nullptr;
    const ParamEffect* const salary = income ? kind.stay.TryGet(income) : nullptr;
    return salary ? salary->value : 0;
}

void UnitStaffUI::UpdateSalary(int count) {
    const double salary = SalaryOf(*unitInfo, *paramsInfo);
    SalaryTotal.Set(salary * count);
    if (salaryLabel)
        salaryLabel->SetArgument(0, salary);
    if (salaryTotalLabel)
        salaryTotalLabel->SetArgument(0, salary * std::max(count, 1)); // or what the first one would get
}

void UnitStaffUI::UpdatePrice() {
    const ParamEffect* const entry = unitInfo->enter.TryGet(ParamIds::MoneySoft());
    if (!hireButton || !entry)
        return;
    if (groups->Quotas().contains(unitInfo->Group()))
        hireButton->SetMoney(std::make_shared<Core::MoneyFree>());
    else
        hireButton->SetMoney(std::make_shared<Data::MoneyParam>(entry->param, std::abs(entry->value)));
}

void UnitStaffUI::BuyUnit(const Core::Money& price, bool success) {
    if (!success)
        return;
    if (dynamic_cast<const Core::MoneyFree*>(price.get()))
        groups->TakeQuota(unitInfo->Group());
    Count(hiredParamId);
    unitsView->OnUnitViewAdded.AddListener(this, &UnitStaffUI::Land);
    units->Add(unitInfo->unit, true);
    unitsView->OnUnitViewAdded.RemoveListeners(this);
    if (avatar)
        Hop(avatar->Object());
}

// New staff comes on foot, from where the guests arrive.
void UnitStaffUI::Land(View::UnitView* unit) {
    if (const auto* const delivery = locationView->Object().GetInChildren<View::UnitsDeliveryView>())
        unit->TrySpawn(delivery->SpawnPlace().Position());
}

// The first tap only asks; the answer is another one.
void UnitStaffUI::PressFire() {
    constexpr double SecondsToAnswer = 4;
    if (answering.IsRunning()) {
        answering.Kill();
        RemoveUnit();
        return;
    }
    LabelFire("staff_dismiss_sure", "red");
    answering = Engine::Tween::Sequence(this).AppendInterval(SecondsToAnswer).SetUnscaled().OnEnd(this, [this] {
        LabelFire("staff_dismiss", "tan");
    });
}

void UnitStaffUI::LabelFire(const char* text, const char* color) {
    Say(fireLabel, text);
    if (auto* const colors = fireButton->Object().Get<ButtonColor>())
        colors->SetInteractable(color);
}

void UnitStaffUI::RemoveUnit() {
    Count(firedParamId);
    units->Remove(unitInfo->unit);
}

void UnitStaffUI::Count(const Data::ParamId* id) {
    if (Controller::IParam* const counter = id ? params->TryGetParam(id) : nullptr)
        counter->Set(counter->Value() + 1);
}

void UnitStaffUI::Describe(Engine::Description<UnitStaffUI>& d) {
    d.Bases<Component>();
    d.Authored<&UnitStaffUI::icon, &UnitStaffUI::avatar, &UnitStaffUI::titleLabel, &UnitStaffUI::descriptionLabel,
               &UnitStaffUI::countLabel, &UnitStaffUI::salaryLabel, &UnitStaffUI::salaryTotalLabel, &UnitStaffUI::panel,
               &UnitStaffUI::panelEmptyColor, &UnitStaffUI::panelNormalColor, &UnitStaffUI::panelForegrounds,
               &UnitStaffUI::panelEmptyForegroundColor, &UnitStaffUI::panelNormalForegroundColor,
               &UnitStaffUI::emptyWarnings, &UnitStaffUI::fullWarning, &UnitStaffUI::hiredParamId,
               &UnitStaffUI::firedParamId, &UnitStaffUI::hireButton, &UnitStaffUI::fireButton, &UnitStaffUI::fireLabel,
               &UnitStaffUI::fireLock>();
    d.Injected(&UnitStaffUI::params, &UnitStaffUI::units, &UnitStaffUI::groups, &UnitStaffUI::duties,
               &UnitStaffUI::skins, &UnitStaffUI::paramsInfo, &UnitStaffUI::locationView, &UnitStaffUI::unitsView);
}

} // namespace Game::UI
