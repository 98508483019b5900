// Celebrates a module that was bought or has risen. The template of the effect holds particle systems for both
// occasions: those with "Purchase" in their object's name, and those with "Upgrade".
#pragma once

#include "Game/View/Effects/ParticleData.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace Engine {
class Sound;
}

namespace Game::View {

class ParticleSystem;

class ModuleLevelParticleView final : public Engine::Component {
public:
    // Both can be called by events in files.
    void BuyParticlePlay() { Play("Purchase", buyParticles); }
    void UpgradeParticlePlay();

    // "effect": the template; "parent": where it is made, unless in the module itself; "localPosition", "localRotation"
    // and "scale" of it there; "elements": what this module changes in its particle systems. "buyParticles" and
    // "upgradeParticles" are found by their names unless given. "upgradeSound" is heard with the latter.
    static void Describe(Engine::Description<ModuleLevelParticleView>& d);

private:
    using Systems = std::vector<Engine::Ref<ParticleSystem>>;

    void Play(std::string_view occasion, Systems& systems);

    Engine::Template effect;
    Engine::Ref<Engine::SceneObject> parent;
    Engine::Vector3 localPosition, scale{1, 1, 1};
    Engine::Quaternion localRotation;
    std::vector<ParticleData> elements;
    Systems buyParticles, upgradeParticles;
    Engine::Sound* upgradeSound = nullptr;
    Engine::Ref<Engine::SceneObject> root; // made when it is first needed
};

} // namespace Game::View
