// Celebrates a module that was bought or has risen. The template of the effect holds particle systems for both
// occasions: those with "Purchase" in their object's name, and those with "Upgrade".
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace Game::View {

class ParticleSystem;

class ModuleLevelParticleView final : public Engine::Component {
public:
    // Both can be called by events in files.
    void BuyParticlePlay() { Play("Purchase"); }
    void UpgradeParticlePlay() { Play("Upgrade"); }

    // "effect": the template; "localPosition" and "scale" of it within the module may be left out.
    static void Describe(Engine::Description<ModuleLevelParticleView>& d);

private:
    void Play(std::string_view occasion);

    Engine::Template effect;
    Engine::Vector3 localPosition, scale{1, 1, 1};
    Engine::Ref<Engine::SceneObject> root; // made when it is first needed
};

} // namespace Game::View
