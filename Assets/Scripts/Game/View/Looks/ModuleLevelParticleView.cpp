#include "Game/View/Looks/ModuleLevelParticleView.h"

#include "Game/View/Effects/ParticleSystem.h"

namespace Game::View {

void ModuleLevelParticleView::Play(std::string_view occasion) {
    if (!root) {
        if (!effect)
            return;
        root = &effect.Make(Object());
        root->SetLocalPosition(localPosition);
        root->SetLocalScale(scale);
    }
    for (auto* const particles : root->GetAllInChildren<ParticleSystem>())
        if (particles->Object().name.find(occasion) != std::string::npos)
            particles->Play();
}

void ModuleLevelParticleView::Describe(Engine::Description<ModuleLevelParticleView>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleLevelParticleView::effect, &ModuleLevelParticleView::localPosition,
               &ModuleLevelParticleView::scale>();
}

} // namespace Game::View
