#include "Game/View/Units/UnitManner.h"

#include "Game/Controller/Units/UnitController.h"
#include "Game/View/Units/UnitAnimatorController.h"
#include "Game/View/Units/UnitView.h"

#include <algorithm>

namespace Game::View {

void UnitManner::OnStart() {
    animator = Object().Get<UnitAnimatorController>();
    unit = Object().GetInParents<UnitView>();
    if (!animator || !unit)
        return;
    if (!idle.empty())
        animator->Replace("Idle", idle[size_t(unit->Unit().Descriptor().index) % idle.size()]);
    animator->Replace("Walk", walk);
    animator->Replace("Run", run);
    // A mood that changes on the way waits for the next one.
    unit->OnGoStart.AddListener(this, &UnitManner::ChooseWalk);
    unit->Action().Watch(this, &UnitManner::ChooseWalk);
}

void UnitManner::ChooseWalk() {
    const auto holds = [this](const Mood& mood) {
        const Controller::IParam* const param = unit->Unit().TryGetParam(mood.param);
        const double value = param ? param->Value() : 0;
        return param && value > mood.above && value < mood.below;
    };
    const auto mood = std::ranges::find_if(moods, holds);
    animator->Cover("Walk", mood == moods.end() ? nullptr : mood->walk);
}

void UnitManner::Mood::Describe(Engine::Description<Mood>& d) {
    d.Authored<&Mood::param, &Mood::below, &Mood::above, &Mood::walk>();
}

void UnitManner::Describe(Engine::Description<UnitManner>& d) {
    d.Bases<Component>();
    d.Authored<&UnitManner::idle, &UnitManner::walk, &UnitManner::run, &UnitManner::moods>();
}

} // namespace Game::View
