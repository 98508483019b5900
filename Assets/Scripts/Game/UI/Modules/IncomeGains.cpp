#include "Game/UI/Modules/IncomeGains.h"

#include "Core/UI/Layout/WorldAnchor.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Modules/ModuleForecast.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/UI/Modals/Stage.h"
#include "Game/UI/Params/ParamsUITargetProvider.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Looks/BuildShow.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/scene/Tween.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using namespace Engine;

void IncomeGains::OnStart() {
    for (View::ModuleView* const room : locationView->ModuleViews())
        if (auto* const show = room->Object().Get<View::BuildShow>())
            show->OnStood.AddListener(this, [this, room] { ShowAsync(room).Forget(); });
}

Task<> IncomeGains::ShowAsync(View::ModuleView* room) {
    constexpr double Rise = 0.25, Stay = 0.65, Flight = 0.4;
    constexpr float OverWalls = 1.2f;
    const double gain = GetFirstGain(room->Module(), income);
    if (gain <= 0)
        co_return;

    // While a new room is celebrated there is no income to fly to, and while it is explained the game stands still.
    const Ref<Rectangle> target = targetProvider->GetTarget(income->Name());
    const Ref<IncomeGains> self = this;
    const Ref<View::ModuleView> place = room;
    co_await Until([&] { return !self || !place || !target || (target->Object().IsActive() && stage->IsFree()); });
    if (!self || !place)
        co_return;

    const Ref<Rectangle> label = &gainPrefab.Make(Object()).GetOrAdd<Rectangle>();
    const std::string amount = room->Module().ParamsInfo().TryGet(income)->FormatValue(gain);
    label->Object().Find("Amount")->Get<Korvane::Localization::LocalizeText>()->SetArgument(0, "+" + amount);
    const Bounds floor = room->LocalBounds();
    auto* const anchor = label->Object().Get<Core::WorldAnchor>();
    anchor->anchorOffset = floor.center + Vector3{-floor.extents.x, OverWalls, -floor.extents.z};
    anchor->SetAnchor(&room->Object());
    label->Object().SetLocalScale({0, 0, 1});
    // In real time: it doesn't hang in the air when a lesson stops the game meanwhile.
    Tween::Scale(label->Object(), {1, 1, 1}, Rise).SetEase(Ease::OutBack).SetUnscaled();
    co_await Delay(Stay, Clock::Unscaled);

    if (label && target) {
        anchor->SetAnchor(nullptr);
        Tween::Scale(label->Object(), {0.6f, 0.6f, 1}, Flight).SetEase(Ease::InQuad).SetUnscaled();
        const Vector2 there = target->ToScreen() * (target->Size() * 0.5f);
        Tween flight = Tween::To(label.Get(), &Rectangle::ScreenPosition, &Rectangle::SetScreenPosition, there, Flight);
        flight.SetEase(Ease::InQuad).SetUnscaled();
        co_await flight.Finish();
    }
    if (label)
        label->Object().Destroy();
    if (target && !Tween::IsAnyRunning(this)) // several rooms may stand at once
        Tween::Punch(&target->Object(), &SceneObject::LocalScale, &SceneObject::SetLocalScale, {0.25f, 0.25f, 0}, 0.3,
                     4)
            .SetOwner(this);
}

void IncomeGains::Describe(Description<IncomeGains>& d) {
    d.Bases<Component>();
    d.Authored<&IncomeGains::gainPrefab, &IncomeGains::income>();
    d.Injected(&IncomeGains::locationView, &IncomeGains::targetProvider, &IncomeGains::stage);
}

} // namespace Game::UI
