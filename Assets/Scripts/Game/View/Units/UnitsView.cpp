#include "Game/View/Units/UnitsView.h"

#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitState.h"
#include "Game/View/Units/UnitScope.h"
#include "Game/View/Units/UnitView.h"
#include "engine/scene/Camera.h"
#include "packages/helpers/Extensions/ExtensionsList.h"

#include <algorithm>

namespace Game::View {

using Controller::UnitController;

void UnitsView::OnStart() {
    units->OnUnitRemoved.AddListener(this, &UnitsView::DespawnUnit);
    units->OnUnitAdded.AddListener(this, &UnitsView::SpawnUnit);
    for (UnitController* const unit : units->All())
        SpawnUnit(unit);
}

void UnitsView::SpawnUnit(UnitController* unit) {
    if (unitViews.Contains(unit))
        return;
    if (unit->State()->HasModuleExpiration()) {
        unit->State()->ModuleChanged.AddListenerOnce(this, [this, unit = Engine::Ref<UnitController>(unit)] {
            if (unit)
                SpawnUnit(unit.Get());
        });
        return;
    }
    const auto& looks = unit->Info().GetTemplates(unit->Info().unit);
    if (looks.empty())
        return;
    const Engine::Template& look = looks[ChooseLook(*unit, looks.size())];
    auto* const view = UnitScope::Make(look, Object(), unit->shared_from_this()).Get<UnitView>();
    if (!view)
        return;
    unitViews.Add(unit, view);
    OnUnitViewAdded(view);
}

// Everybody keeps his face, also when he is seen again after a journey. A new one gets one of those that are rarest.
// Who comes while nobody is here gets the first: Steward Pip has a word to say about his helmet.
size_t UnitsView::ChooseLook(const UnitController& unit, size_t count) const {
    const int known = unit.State()->Look();
    if (known > 0)
        return size_t(known - 1) % count;
    std::vector<int> wearers(count);
    for (const auto& [other, view] : unitViews)
        if (other->Info().unit == unit.Info().unit && other->State()->Look() > 0)
            wearers[size_t(other->State()->Look() - 1) % count]++;
    std::vector<size_t> rarest;
    for (size_t i = 0; i < count; i++)
        if (wearers[i] == std::ranges::min(wearers))
            rarest.push_back(i);
    const size_t chosen = rarest.size() == count ? 0 : Korvane::Helpers::GetRandom(rarest);
    unit.State()->SetLook(int(chosen) + 1);
    return chosen;
}

void UnitsView::DespawnUnit(UnitController* unit) {
    UnitView* const view = TryGet(*unit);
    if (!view)
        return;
    OnUnitViewWillRemove(view);
    view->Object().Destroy();
    unitViews.Remove(unit);
}

std::vector<UnitView*> UnitsView::UnitViews() const {
    std::vector<UnitView*> views;
    for (const auto& [unit, view] : unitViews)
        views.push_back(view.Get());
    return views;
}

UnitView* UnitsView::TryGet(const UnitController& unit) const {
    const auto* const view = unitViews.Find(&unit);
    return view ? view->Get() : nullptr;
}

// From left to right in the picture, and from the last one on to the first: so one gets round to everybody.
UnitView* UnitsView::TryGetSequent(const UnitView& anchor, bool isNext, const Data::UnitsGroup& group,
                                   bool allowRuntimeOnly) const {
    std::vector<UnitView*> row = UnitViews();
    std::erase_if(row, [&](const UnitView* each) {
        return !each->IsContained(group) || !(allowRuntimeOnly || each->IsPersistent());
    });
    const Engine::Vector3 axis = camera->Object().Right();
    std::ranges::stable_sort(row, {}, [&](const UnitView* each) { return Dot(each->Object().Position(), axis); });
    const auto at = std::ranges::find(row, &anchor);
    if (row.size() < 2 || at == row.end())
        return nullptr;
    const size_t place = size_t(at - row.begin()), step = isNext ? 1 : row.size() - 1;
    return row[(place + step) % row.size()];
}

void UnitsView::Describe(Engine::Description<UnitsView>& d) {
    d.Bases<Component>();
    d.Injected(&UnitsView::units, &UnitsView::camera);
}

} // namespace Game::View
