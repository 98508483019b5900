// Lets a trait in a unit's window swing while it is at work.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class AnimationClip;
class Graphic;
} // namespace Engine
namespace Game::Controller {
class ITraitController;
}
namespace Game::View {
class IAnimationResolver;
class UnitView;
} // namespace Game::View

namespace Game::UI {

class TraitActivityIndicator final : public Engine::Component {
public:
    // Once, or until something else begins.
    void Tween(bool repeat);
    void IndicateFinite() { Tween(false); }
    // The unit behaves so because of the trait, or because of what the trait lets it wish.
    void IndicateTraitAnimation(Engine::AnimationClip* clip, const View::IAnimationResolver* resolver);

    // All may be left out: what grows to "scaleTarget" and what shrinks as much, what turns by "rotateTarget" degrees,
    // what fades; and how many seconds each takes.
    static void Describe(Engine::Description<TraitActivityIndicator>& d);

protected:
    void OnCreate() override;

private:
    void Rest();

    Engine::Ref<Engine::SceneObject> scalePlace, scaleInversePlace, rotatePlace;
    Engine::Ref<Engine::Graphic> fadeGraphics;
    float scaleTarget = 1, scalePeriod = 1, rotateTarget = 0, rotatePeriod = 1, fadePeriod = 1;
    Engine::Ref<Controller::ITraitController> trait; // injected
    Engine::Ref<View::UnitView> unitView;            // injected
};

} // namespace Game::UI
