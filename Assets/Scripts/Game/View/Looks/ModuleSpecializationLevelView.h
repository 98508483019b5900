// A level view that takes the place of others.
#pragma once

#include "Game/View/Looks/ModuleLevelView.h"

namespace Game::View {

class ModuleSpecializationLevelView final : public ModuleLevelView {
public:
    void ApplyLevel(int levelToShow) override;

    // "hiddenObjects": paths of what is seen while this isn't.
    static void Describe(Engine::Description<ModuleSpecializationLevelView>& d);

private:
    std::vector<Engine::Ref<Engine::SceneObject>> hiddenObjects;
};

} // namespace Game::View
