// Shows over a unit's head why it behaves as it does, as long as it does. The signs of intents and those of traits are
// two such overlays.
#pragma once

#include "Game/UI/Units/PassingSign.h"
#include "engine/scene/Template.h"

namespace Engine {
class AnimationClip;
}
namespace Game::View {
class IAnimationResolver;
class UnitView;
} // namespace Game::View

namespace Game::UI {

class CauseOverlay : public Engine::Component {
public:
    // Stands beside the unit's UnitOverlay.
    static void Describe(Engine::Description<CauseOverlay>& d);

protected:
    void OnStart() override;
    // The sign for the cause of an animation; what that sign is about goes into the scope. None without such a cause.
    virtual const Engine::Template* FindSign(const View::IAnimationResolver* cause, Engine::Scope& scope) const = 0;

    Engine::Scope* container = nullptr;   // injected
    Engine::Ref<View::UnitView> unitView; // injected

    UnitOverlay* unitOverlay = nullptr; // none: there is no place for signs
    PassingSign shown;

private:
    void UpdateAnimation(Engine::AnimationClip* clip, const View::IAnimationResolver* resolver);
};

} // namespace Game::UI
