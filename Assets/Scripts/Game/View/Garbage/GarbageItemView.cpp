#include "Game/View/Garbage/GarbageItemView.h"

#include "Game/Controller/Garbage/GarbageController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Data/Garbage/GarbageInfo.h"
#include "engine/scene/ModelView.h"

namespace Game::View {

using Engine::TimeSpan;

float CleanActionInfo::Duration() const {
    return float(schedule->ToRealTime(garbage->CleanDuration()).TotalSeconds());
}

TimeSpan CleanActionInfo::DurationFor(const IActorView* actor) const {
    const auto* const own = actor ? actor->Params().TryGetParam(garbageInfo->cleanDurationParam) : nullptr;
    const TimeSpan duration = garbage->CleanDuration() + TimeSpan::FromSeconds(own ? own->Value() : 0);
    return std::max(duration, TimeSpan(0, 0, 1));
}

void GarbageItemView::SetCleaned() {
    if (!std::exchange(isCleaned, true))
        OnCleaned.RaiseIsolated();
}

std::shared_ptr<IAction> GarbageItemView::CreateAction(const Activity& activity, IActorView& actor) {
    return Engine::Make<CleanAction>(activity, *this, actor, *schedule);
}

CleanAction::CleanAction(std::shared_ptr<const ActionInfo> info, GarbageItemView& item, IActorView& actor,
                         Controller::ScheduleController& schedule)
    : Action(std::move(info), item, actor), schedule(schedule) {
    isActive.OnChanged.AddListener(this, &CleanAction::OnActive);
    item.OnCleaned.AddListener(this, [this] { progress.Set(1); });
}

void CleanAction::OnActive(bool active) {
    if (active) {
        duration = Info().DurationFor(ActorView()).TotalSeconds();
        schedule.OnTimeChanged.AddListener(this, &CleanAction::Advance);
    } else {
        schedule.OnTimeChanged.RemoveListener(this, &CleanAction::Advance);
    }
}

void CleanAction::Advance(TimeSpan passed) {
    const float next = progress + float(passed.TotalSeconds() / duration);
    if (next < 1)
        progress.Set(next);
    else if (Interactable())
        Interactable()->SetCleaned();
}

void CleanActionInfo::Describe(Engine::Description<CleanActionInfo>& d) {
    d.Bases<ActionInfo>();
    d.Injected(&CleanActionInfo::garbageInfo, &CleanActionInfo::garbage, &CleanActionInfo::schedule);
}

void GarbageItemView::Describe(Engine::Description<GarbageItemView>& d) {
    d.Bases<IInteractable>();
    DescribeActivities(d);
    d.Authored<&GarbageItemView::renderers>();
    d.Injected(&GarbageItemView::schedule);
}

} // namespace Game::View
