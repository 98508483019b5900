#include "Game/View/Effects/ScaleTween.h"

#include "Game/View/Effects/Stretch.h"

namespace Game::View {

using Engine::Vector3;

void ScaleTween::OnCreate() {
    if (isStartScaleSave)
        endScale = Target().LocalScale();
}

Engine::Tween ScaleTween::PlayScale() {
    running.Kill();
    Draw(startScale);
    running = Engine::Tween::Run(this, duration, [this](float share) { Draw(Mix(startScale, endScale, share)); })
                  .SetEase(ease)
                  .OnComplete(this, [this] {
                      Draw(endScale);
                      onTweenEnd();
                  });
    return running;
}

void ScaleTween::ResetToZero() {
    running.Kill();
    Draw({0, 0, 0});
}

void ScaleTween::Draw(Vector3 scale) {
    const Vector3 own = Target().LocalScale();
    const auto share = [](float wanted, float from) { return from != 0 ? wanted / from : 0; };
    DrawStretched(Target(), scale == own
                                ? Vector3{1, 1, 1}
                                : Vector3{share(scale.x, own.x), share(scale.y, own.y), share(scale.z, own.z)});
}

void ScaleTween::Describe(Engine::Description<ScaleTween>& d) {
    d.Bases<Component>();
    d.Authored<&ScaleTween::targetTransform, &ScaleTween::startScale, &ScaleTween::endScale,
               &ScaleTween::isStartScaleSave, &ScaleTween::duration, &ScaleTween::ease, &ScaleTween::onTweenEnd>();
}

} // namespace Game::View
