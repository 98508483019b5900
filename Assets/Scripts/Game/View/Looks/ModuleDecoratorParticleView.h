// Celebrates a new look of a decorated spot, tried or chosen. Stands beside its ModuleDecoratorView.
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace Game::View {

class ModuleDecoratorParticleView final : public Engine::Component {
public:
    // "particlePreview", "particleSelected": templates with particle systems; both may be left out.
    static void Describe(Engine::Description<ModuleDecoratorParticleView>& d);

protected:
    void OnStart() override;

private:
    void Play(const Engine::Template& effect);

    Engine::Template particlePreview, particleSelected;
    Engine::Ref<Engine::SceneObject> particleObject; // the last one that was played
};

} // namespace Game::View
