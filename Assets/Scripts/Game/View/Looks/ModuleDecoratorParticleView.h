// Celebrates a new look of a decorated spot, tried or chosen. Stands beside its ModuleDecoratorView.
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace Game::View {

class ModuleDecoratorParticleView final : public Engine::Component {
public:
    // "particlePreview", "particleSelected": templates with particle systems; both may be left out. "parent": where
    // they are made, unless in the spot itself.
    static void Describe(Engine::Description<ModuleDecoratorParticleView>& d);

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    void Play(const Engine::Template& effect);
    // Nothing is left of it when its last star is gone.
    Engine::Task<> EndAsync(Engine::Ref<Engine::SceneObject> effect);

    Engine::Ref<Engine::SceneObject> parent;
    Engine::Template particlePreview, particleSelected;
    Engine::Ref<Engine::SceneObject> particleObject; // the last one that was played
};

} // namespace Game::View
