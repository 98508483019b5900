#include "Game/View/Looks/ModuleLevelParticleView.h"

#include "Game/View/Effects/ParticleSystem.h"
#include "engine/device/Audio.h"
#include "engine/device/Sound.h"
#include "engine/runtime/Program.h"
#include "engine/scene/References.h"

namespace Game::View {

void ModuleLevelParticleView::Play(std::string_view occasion, Systems& systems) {
    if (!root) {
        if (!effect)
            return;
        root = &effect.Make(parent ? *parent : Object());
        root->SetLocalPosition(localPosition);
        root->SetLocalRotation(localRotation);
        root->SetLocalScale(scale);
    }
    if (systems.empty())
        for (auto* const system : root->GetAllInChildren<ParticleSystem>())
            if (system->Object().name.find(occasion) != std::string::npos) {
                system->Tune(elements);
                systems.emplace_back(system);
            }
    for (const auto& system : systems)
        if (system)
            system->Play();
}

void ModuleLevelParticleView::UpgradeParticlePlay() {
    Play("Upgrade", upgradeParticles);
    Engine::Program::Part<Engine::Audio>().Play(upgradeSound);
}

void ModuleLevelParticleView::Describe(Engine::Description<ModuleLevelParticleView>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleLevelParticleView::effect, &ModuleLevelParticleView::parent,
               &ModuleLevelParticleView::localPosition, &ModuleLevelParticleView::localRotation,
               &ModuleLevelParticleView::scale, &ModuleLevelParticleView::elements,
               &ModuleLevelParticleView::buyParticles, &ModuleLevelParticleView::upgradeParticles,
               &ModuleLevelParticleView::upgradeSound>();
}

} // namespace Game::View
