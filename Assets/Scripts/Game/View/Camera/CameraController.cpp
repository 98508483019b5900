#include "Game/View/Camera/CameraController.h"

#include "Core/Extensions/TransformExtensions.h"
#include "Game/View/IBounded.h"
#include "engine/device/Screen.h"
#include "engine/runtime/Program.h"
#include "engine/scene/ModelView.h"
#include "packages/helpers/Utils/Const.h"

#include <stdexcept>

namespace Game::View {

using Engine::CameraView;
using Engine::SceneObject;
using Engine::Vector2;
using Engine::Vector3;

namespace {

constexpr float Near = 0.125f; // what is so close counts as arrived

// The share of the way that a glide covers in this frame.
float SmoothRatio(float speed) {
    const double frames = Engine::FrameLoop::Current().Delta(Engine::Clock::Unscaled) * 60;
    return std::clamp(speed * float(frames), 0.f, 1.f);
}

// By what it says itself, or else by its models. None while there is nothing to be seen.
std::optional<Engine::Bounds> BoundsOf(const SceneObject* object) {
    if (!object)
        return std::nullopt;
    if (const auto* const bounded = object->GetInChildren<IBounded>()) {
        const auto* const owner = dynamic_cast<const Engine::Component*>(bounded);
        return Core::TransformBounds((owner ? owner->Object() : *object).World(), bounded->LocalBounds());
    }
    std::optional<Engine::Bounds> bounds;
    for (const Engine::ModelView* const model : object->GetAllInChildren<Engine::ModelView>())
        bounds = bounds ? bounds->Joined(model->GetBounds()) : model->GetBounds();
    return bounds;
}

// Where the line of sight through a place meets the ground at that height.
Vector3 ToGround(Vector3 place, float height) {
    return place + CameraView::Into * ((height - place.y) / CameraView::Into.y);
}

} // namespace

void CameraController::OnCreate() {
    camera = Object().Get<Engine::Camera>();
    if (!camera)
        throw std::logic_error("A CameraController needs a Camera beside it.");
    sizeDefault = Size();
}

void CameraController::SetSize(float size) {
    previousStates.clear();
    camera->size = sizeRange.Clamp(size);
}

CameraView CameraController::View() const {
    return camera->View(Engine::Program::Part<Engine::Screen>().Size());
}

void CameraController::SetTarget(SceneObject* newPositionTarget, SceneObject* newScaleTarget,
                                 std::optional<Vector2> screenCenter, float scaleRatio) {
    if (!std::exchange(hasTargets, true))
        AddState(Position());
    targetsGiven++;
    positionTarget = newPositionTarget;
    scaleTarget = newScaleTarget;
    FollowTargetAsync(screenCenter.value_or(Vector2{0.5f, 0.5f}), scaleRatio, moving.Restart()).Forget();
}

Engine::Task<> CameraController::FollowTargetAsync(Vector2 screenCenter, float scaleRatio, Engine::CancellationToken) {
    const float ratio = std::clamp(2 * scaleRatio, Korvane::Helpers::Const::Tiny, Korvane::Helpers::Const::Huge);
    while (hasTargets) {
        const float t = SmoothRatio(followTargetSpeed);
        if (const auto bounds = BoundsOf(positionTarget.Get())) {
            const auto scaleBounds = scaleTarget == positionTarget ? bounds : BoundsOf(scaleTarget.Get());
            const float size = sizeRange.Clamp(scaleBounds.value_or(*bounds).extents.Length() * ratio);
            camera->size = Engine::Mix(Size(), size, t);

            const CameraView view = View();
            const Engine::Rect picture = camera->Picture(view.size);
            const Vector2 pixel = picture.Min() + Vector2{screenCenter.x, 1 - screenCenter.y} * picture.Size();
            const float height = Position().y;
            const Vector3 offset = Position() - view.ToWorld(pixel, height);
            SetPosition(Engine::Mix(Position(), ToGround(bounds->center, height) + offset, t));
        }
        co_await Engine::NextFrame(Engine::Phase::Late);
    }
}

void CameraController::SetFree(bool restorePosition, bool restoreSize) {
    if (!previousStates.empty()) {
        if (restorePosition || restoreSize)
            RestoreFreeAsync(restorePosition, restoreSize, moving.Restart()).Forget();
        else
            previousStates.pop_back();
    }
    if (previousStates.empty()) {
        hasTargets = false;
        positionTarget = scaleTarget = nullptr;
    }
}

void CameraController::Release(const SceneObject& target) {
    if (!Object().IsDestroyed() && HasTarget(target))
        SetFree(true);
}

void CameraController::StayWith(const SceneObject& target) {
    if (Object().IsDestroyed() || !HasTarget(target))
        return;
    ResetState(Position());
    SetFree(true);
}

Engine::Task<> CameraController::RestoreFreeAsync(bool restorePosition, bool restoreSize, Engine::CancellationToken) {
    const State goal = previousStates.back();
    previousStates.pop_back();
    if (restoreSize)
        previousStates.clear(); // as every change of the size does, but the first one is yet to come
    co_await Engine::NextFrame(Engine::Phase::Late, 2); // who points it elsewhere at once finds it at rest
    const auto isAway = [&] {
        const Vector3 way = goal.position - Position();
        return (restorePosition && Dot(way, way) > Near) || (restoreSize && std::abs(goal.size - Size()) > Near);
    };
    while (isAway()) {
        const float t = SmoothRatio(restoreFreeSpeed);
        if (restorePosition)
            SetPosition(Engine::Mix(Position(), goal.position, t));
        if (restoreSize)
            SetSize(Engine::Mix(Size(), sizeRange.Clamp(goal.size), t));
        co_await Engine::NextFrame(Engine::Phase::Late);
    }
    if (restorePosition)
        SetPosition(goal.position);
    if (restoreSize)
        camera->size = goal.size;
}

void CameraController::Describe(Engine::Description<CameraController>& d) {
    d.Bases<Component>();
    d.Authored<&CameraController::sizeRange, &CameraController::restoreFreeSpeed,
               &CameraController::followTargetSpeed>();
}

} // namespace Game::View
