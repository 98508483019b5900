#include "Game/UI/Units/UnitOverlayPeriodicElement.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Utils/Const.h"

namespace Game::UI {

using namespace Engine;

namespace {
constexpr double Short = Korvane::Helpers::Const::GoldenInvSq, Long = 1 - Short; // shares of the time that it is seen

Quaternion Turned(float degrees) {
    return Quaternion::About({0, 0, 1}, degrees);
}
} // namespace

void UnitOverlayPeriodicElement::OnEnable() {
    Pulse();
}

void UnitOverlayPeriodicElement::Pulse() {
    Pose(0, -rotation);
    const auto scale = [&](float size) { return Tween::Scale(Object(), {size, size, 1}, showDuration * Short); };
    const auto turn = [&](float degrees, double part) {
        return Tween::Turn(Object(), Turned(degrees), showDuration * part);
    };
    Tween::Sequence(this)
        .Append(scale(1).SetEase(Ease::OutBack))
        .Join(turn(0, Long).SetEase(Ease::OutExpo))
        .Append(scale(0).SetEase(Ease::InBack))
        .Join(turn(rotation, Short).SetEase(Ease::InExpo))
        .AppendInterval(hideDuration)
        .AppendCall(this, &UnitOverlayPeriodicElement::Pulse);
}

void UnitOverlayPeriodicElement::Pose(float scale, float degrees) {
    Object().SetLocalScale({scale, scale, 1});
    Object().SetLocalRotation(Turned(degrees));
}

void UnitOverlayPeriodicElement::OnDisable() {
    Tween::KillAll(this);
    Pose(0, 0);
}

void UnitOverlayPeriodicElement::Describe(Description<UnitOverlayPeriodicElement>& d) {
    d.Bases<Component>();
    d.Authored<&UnitOverlayPeriodicElement::showDuration, &UnitOverlayPeriodicElement::hideDuration,
               &UnitOverlayPeriodicElement::rotation>();
}

} // namespace Game::UI
