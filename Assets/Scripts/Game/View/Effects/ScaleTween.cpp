#include "Game/View/Effects/ScaleTween.h"

namespace Game::View {

void ScaleTween::OnCreate() {
    if (isStartScaleSave)
        endScale = Target().LocalScale();
}

Engine::Tween ScaleTween::PlayScale() {
    running.Kill();
    Target().SetLocalScale(startScale);
    running = Engine::Tween::Scale(Target(), endScale, duration).SetEase(ease).OnComplete(this, [this] {
        Target().SetLocalScale(endScale);
        onTweenEnd();
    });
    return running;
}

void ScaleTween::ResetToZero() {
    Target().SetLocalScale({0, 0, 0});
}

void ScaleTween::Describe(Engine::Description<ScaleTween>& d) {
    d.Bases<Component>();
    d.Authored("targetTransform", &ScaleTween::targetTransform);
    d.Authored("startScale", &ScaleTween::startScale);
    d.Authored("endScale", &ScaleTween::endScale);
    d.Authored("isStartScaleSave", &ScaleTween::isStartScaleSave);
    d.Authored("duration", &ScaleTween::duration);
    d.Authored("ease", &ScaleTween::ease);
    d.Authored("onTweenEnd", &ScaleTween::onTweenEnd);
}

} // namespace Game::View
