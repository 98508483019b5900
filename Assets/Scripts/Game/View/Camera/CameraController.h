// Moves the location's camera for the screens: it keeps the zoom within limits, follows what a screen points at, and
// returns to where the player had left it.
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/Camera.h"
#include "packages/helpers/Ranges/Ranges.h"

#include <optional>

namespace Game::View {

class CameraController final : public Engine::Component {
public:
    const Korvane::Helpers::FloatRange& SizeRange() const { return sizeRange; }
    // Half the height of the picture, in metres.
    float Size() const { return camera->size; }
    // Within the limits. The camera forgets where it was to return to.
    void SetSize(float size);

    Engine::CameraView View() const;
    // Where the camera is, seen as the place on the ground in the middle of the picture.
    Engine::Vector3 Position() const { return Object().Position(); }
    void SetPosition(Engine::Vector3 position) { Object().SetPosition(position); }

    // Follows an object from now on: it comes to rest at that point of the picture, where (0, 0) is the lower left
    // corner and (1, 1) the upper right one. A scale ratio of 1 shows four times as much as the target is long; the
    // target for the scale may be another object.
    void SetTarget(Engine::SceneObject* target, std::optional<Engine::Vector2> screenCenter = {},
                   float scaleRatio = 1) {
        SetTarget(target, target, screenCenter, scaleRatio);
    }
    void SetTarget(Engine::SceneObject* positionTarget, Engine::SceneObject* scaleTarget,
                   std::optional<Engine::Vector2> screenCenter, float scaleRatio);
    bool HasTarget(const Engine::SceneObject& target) const {
        return positionTarget == &target || scaleTarget == &target;
    }
    bool IsFollowing() const { return hasTargets; }
    // Grows with every target, so that whoever gave the last one knows that it is still his.
    int TargetsGiven() const { return targetsGiven; }
    // Lets go of the target and glides back to the state before it, or just forgets that state.
    void SetFree(bool restorePosition, bool restoreSize);
    void SetFree(bool restorePlacement) { SetFree(restorePlacement, restorePlacement); }
    // For who has set that target: glides back, unless the camera follows another one by now.
    void Release(const Engine::SceneObject& target);
    // The same, but it stays there, and shows as much around the target as in the beginning.
    void StayWith(const Engine::SceneObject& target);
    // Ends whatever glide is running.
    void StopMoving() { moving.Cancel(); }

    // States to return to: one more, or this one alone with the size of the beginning.
    void AddState(Engine::Vector3 position) { previousStates.push_back({position, Size()}); }
    void ResetState(Engine::Vector3 position) { previousStates = {{position, sizeDefault}}; }

    // "sizeRange": {"min", "max"}; the speeds of gliding, from 0 to 1, may be left out.
    static void Describe(Engine::Description<CameraController>& d);

protected:
    void OnCreate() override;

private:
    struct State {
        Engine::Vector3 position;
        float size;
    };

    Engine::Task<> FollowTargetAsync(Engine::Vector2 screenCenter, float scaleRatio, Engine::CancellationToken);
    Engine::Task<> RestoreFreeAsync(bool restorePosition, bool restoreSize, Engine::CancellationToken);

    Korvane::Helpers::FloatRange sizeRange{1, 100};
    float restoreFreeSpeed = 0.25f, followTargetSpeed = 0.25f;

    Engine::Camera* camera = nullptr;
    float sizeDefault = 0;
    std::vector<State> previousStates;
    Engine::Ref<Engine::SceneObject> positionTarget, scaleTarget;
    bool hasTargets = false; // which may have left the scene
    int targetsGiven = 0;
    Engine::CancellationSource moving{Lifetime()};
};

} // namespace Game::View
