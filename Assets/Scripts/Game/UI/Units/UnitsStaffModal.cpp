#include "Game/UI/Units/UnitsStaffModal.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Units/UnitGroupsController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "Game/UI/Params/ParamUI.h"
#include "Game/UI/Units/UnitStaffUI.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Selectable.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Scope.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Utils/Const.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>
#include <numeric>

namespace Game::UI {

void UnitsStaffModal::OnStart() {
    for (const auto& info : unitsInfo->Get(&location->Id(), *staffGroup)) {
        const int count = units->GetCountAll(info->unit);
        if (groups->GetCapacityAtHome(*info) <= 0) { // some work before they have a home
            unlistedSalary += UnitStaffUI::SalaryOf(*info, location->Params().ParamsInfo()) * count;
            continue;
        }
        auto& row = *unitStaffUI.Make(unitsPlace->Object(), container).Get<UnitStaffUI>();
        row.Init(*info);
        row.SalaryTotal.OnChanged.AddListener(this, &UnitsStaffModal::UpdateSalary);
        unitUIs.push_back(&row);
        if (!highlighted && count == 0)
            highlighted = info->unit;
    }
    UpdateSalary();
    if (auto* const count = staffCountUI ? location->Params().TryGetParam(staffGroup->countParam) : nullptr)
        count->Watch(this, &UnitsStaffModal::UpdateCount);
    Engine::Interface::Current().LayOut();
    float& height = unitsScrollRect->Area().preferred.y;
    height = std::min(height, unitsPlace->Size().y);
    Highlight(highlighted);
}

void UnitsStaffModal::UpdateCount(double count) {
    const int capacity = groups->GetCapacityAtHome(*staffGroup);
    staffCountUI->Show(*staffGroup->countParam, Engine::Format("{0:F0}/{1}", count, capacity));
}

void UnitsStaffModal::UpdateSalary() {
    const auto add = [](double sum, const UnitStaffUI* row) { return sum + row->SalaryTotal.Value(); };
    if (salaryLabel)
        salaryLabel->SetArgument(0, std::abs(std::accumulate(unitUIs.begin(), unitUIs.end(), unlistedSalary, add)));
}

void UnitsStaffModal::Highlight(const Data::UnitId* unitId) {
    highlighted = unitId;
    const auto row = std::ranges::find(unitUIs, unitId, [](const UnitStaffUI* each) { return each->UnitInfo()->unit; });
    if (row == unitUIs.end())
        return;
    const float last = float(unitUIs.size() - 1), place = last > 0 ? 1 - float(row - unitUIs.begin()) / last : 1;
    Engine::Tween::To(unitsScrollRect.Get(), &Engine::ScrollView::GetPosition, &Engine::ScrollView::SetPosition,
                      {0, place}, Korvane::Helpers::Const::GoldenInvSq)
        .SetEase(Engine::Ease::OutBack);
}

void UnitsStaffModal::Describe(Engine::Description<UnitsStaffModal>& d) {
    d.Bases<Component>();
    d.Authored<&UnitsStaffModal::closeButton, &UnitsStaffModal::staffGroup, &UnitsStaffModal::unitsScrollRect,
               &UnitsStaffModal::unitsPlace, &UnitsStaffModal::unitStaffUI, &UnitsStaffModal::staffCountUI,
               &UnitsStaffModal::salaryLabel>();
    d.Injected(&UnitsStaffModal::container, &UnitsStaffModal::location, &UnitsStaffModal::unitsInfo,
               &UnitsStaffModal::groups, &UnitsStaffModal::units);
}

} // namespace Game::UI
