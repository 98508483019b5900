#include "Game/View/Looks/ModuleDecoratorParticleView.h"

#include "Game/Controller/Modules/ModuleDecoratorController.h"
#include "Game/View/Effects/ParticleSystem.h"
#include "Game/View/Looks/ModuleDecoratorView.h"
#include "engine/scene/References.h"

namespace Game::View {

void ModuleDecoratorParticleView::OnStart() {
    auto* const decorator = Object().Get<ModuleDecoratorView>();
    if (!decorator)
        return;
    decorator->OnChangedPreview.AddListener(this, [this] { Play(particlePreview); });
    decorator->DecoratorModule().DecorName().OnChanged.AddListener(this, [this] { Play(particleSelected); });
}

void ModuleDecoratorParticleView::OnDestroy() {
    if (particleObject)
        particleObject->Destroy();
}

void ModuleDecoratorParticleView::Play(const Engine::Template& effect) {
    if (!effect)
        return;
    if (particleObject)
        particleObject->Destroy();
    particleObject = &effect.Make(parent ? *parent : Object());
    for (auto* const particles : particleObject->GetAllInChildren<ParticleSystem>())
        particles->Play();
}

void ModuleDecoratorParticleView::Describe(Engine::Description<ModuleDecoratorParticleView>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleDecoratorParticleView::parent, &ModuleDecoratorParticleView::particlePreview,
               &ModuleDecoratorParticleView::particleSelected>();
}

} // namespace Game::View
