#include "Game/View/Battles/Door.h"

#include "Core/Extensions/TransformExtensions.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Data/Schedule/JobInfo.h"
#include "Game/View/Units/UnitView.h"
#include "engine/scene/Animator.h"

#include <algorithm>

namespace Game::View {

void Door::OnTriggerEnter(Engine::Collider&) {
    count++;
    Open(true);
}

void Door::OnTriggerExit(Engine::Collider&) {
    count = std::max(count - 1, 0);
    if (count == 0)
        Open(false);
}

void Door::Open(bool isOpen) const {
    if (auto* const animator = Object().Get<Engine::Animator>())
        animator->Set("Open", isOpen ? 1 : 0);
}

void Door::Describe(Engine::Description<Door>& d) {
    d.Bases<Component>();
}

void IsolationDoor::OnTriggerEnter(Engine::Collider& body) {
    if (!IsGuarding() || CanOpen(body.Object()))
        Door::OnTriggerEnter(body);
}

bool IsolationDoor::IsGuarding() const {
    return std::ranges::any_of(schedule->ActiveJobs(),
                               [this](const auto& job) { return job->Info().job == isolationJobId; });
}

// Behind the door, as it looks to the right, lies the corner that it guards.
bool IsolationDoor::CanOpen(const Engine::SceneObject& object) const {
    const auto* const unit = object.GetInParents<UnitView>();
    if (!unit)
        return false;
    const Engine::Vector2 inwards = Core::GetXZ(Object().Right());
    const bool isInside = Dot(inwards, Core::GetXZ(object.Position() - Object().Position())) >= 0;
    const bool looksInwards = Dot(inwards, Core::GetXZ(unit->Object().Forward())) > 0;
    return isInside != looksInwards && unit->IsContained(isInside ? *groupCanExit : *groupCanEnter);
}

void IsolationDoor::Describe(Engine::Description<IsolationDoor>& d) {
    d.Bases<Door>();
    d.Authored<&IsolationDoor::isolationJobId, &IsolationDoor::groupCanEnter, &IsolationDoor::groupCanExit>();
    d.Injected(&IsolationDoor::schedule);
}

} // namespace Game::View
