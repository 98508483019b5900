#include "Game/View/Units/UnitGlance.h"

#include "Game/View/Units/UnitAnimatorController.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsView.h"
#include "engine/navigation/NavAgent.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Random.h"
#include "engine/scene/Animator.h"

namespace Game::View {

using Engine::Random;

void UnitGlance::OnStart() {
    animator = Object().Get<Engine::Animator>();
    controller = Object().Get<UnitAnimatorController>();
    unit = Object().GetInParents<UnitView>();
    due = Engine::FrameLoop::Current().Now(Engine::Clock::Scaled) + double(Random::Range(0.0f, 3.0f));
    unitsView->OnUserInterested.AddListener(this, &UnitGlance::LookAtTapped);
}

void UnitGlance::LookAtTapped(UnitView* tapped) {
    constexpr float Near = 2;
    if (!unit || tapped == unit || (tapped->Object().Position() - unit->Object().Position()).Length() > Near)
        return;
    other = tapped;
    due = Engine::FrameLoop::Current().Now(Engine::Clock::Scaled) + double(Random::Range(1.0f, 2.5f));
}

void UnitGlance::OnFrame() {
    constexpr float TooFarBack = 110;
    if (!animator || !controller || !unit)
        return;
    const double now = Engine::FrameLoop::Current().Now(Engine::Clock::Scaled);
    if (now >= due) {
        const bool isSeeking = !other;
        other = isSeeking && IsFree() ? WhoPasses() : nullptr;
        due = now + double(other ? Random::Range(1.0f, 2.5f) : Random::Range(0.5f, 3.0f));
        if (!other)
            Look(0);
    }
    if (!other)
        return;
    const float angle = AngleTo(*other);
    if (IsFree() && std::abs(angle) < TooFarBack)
        Look(angle);
    else
        due = now;
}

bool UnitGlance::IsFree() const {
    const Engine::AnimationClip* const clip = controller->AnimationClip();
    return !clip || std::ranges::count(during, clip);
}

UnitView* UnitGlance::WhoPasses() const {
    constexpr float InSight = 70;
    float nearest = 2.5f;
    UnitView* found = nullptr;
    for (UnitView* const each : unitsView->UnitViews()) {
        const float distance = (each->Object().Position() - unit->Object().Position()).Length();
        if (each != unit && distance < nearest && each->Agent().HasPath() && std::abs(AngleTo(*each)) < InSight) {
            nearest = distance;
            found = each;
        }
    }
    return found;
}

float UnitGlance::AngleTo(const UnitView& to) const {
    const Engine::Vector3 way = unit->Object().World().InversePoint(to.Object().Position());
    return std::atan2(way.x, way.z) / Engine::Radians;
}

void UnitGlance::Look(float degrees) {
    constexpr int Heads = 2;
    constexpr float Farthest = 60;
    if (degrees != 0)
        animator->SetLayerWeight(Heads, std::min(std::abs(degrees) / Farthest, 1.0f));
    animator->Set("Look", degrees > 0);
    animator->Set("LookRight", degrees < 0);
}

void UnitGlance::Describe(Engine::Description<UnitGlance>& d) {
    d.Bases<Component>();
    d.Authored<&UnitGlance::during>();
    d.Injected(&UnitGlance::unitsView);
}

} // namespace Game::View
