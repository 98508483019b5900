// Lets an object grow into its place. Only its models do: the walls and places among them are there from the start.
#pragma once

#include "engine/scene/Operations.h"
#include "engine/scene/Tween.h"

namespace Game::View {

class ScaleTween : public Engine::Component {
public:
    Engine::BoundEvent<> onTweenEnd;

    // From the start scale to the end scale. One that still runs gives way.
    Engine::Tween PlayScale();
    // The same for events in files.
    void Play() { PlayScale(); }
    // Hides it until it is played.
    void ResetToZero();

    // All may be left out. "targetTransform": the object that grows, this one by default; "startScale", "endScale",
    // "isStartScaleSave": whether it grows to the scale that it was made with, in place of "endScale"; "duration" in
    // seconds; "ease"; "onTweenEnd": operations.
    static void Describe(Engine::Description<ScaleTween>& d);

protected:
    void OnCreate() override;

private:
    Engine::SceneObject& Target() const { return targetTransform ? *targetTransform : Object(); }
    // As if that were the object's own scale.
    void Draw(Engine::Vector3 scale);

    Engine::Ref<Engine::SceneObject> targetTransform;
    Engine::Vector3 startScale{0, 0, 0}, endScale{1, 1, 1};
    bool isStartScaleSave = true;
    float duration = 0.5f;
    Engine::Ease ease = Engine::Ease::OutBounce;
    Engine::Tween running;
};

} // namespace Game::View
