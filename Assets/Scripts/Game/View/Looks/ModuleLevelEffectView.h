// Lets something happen when a module is bought or rises, and shows what belongs to owned modules only.
#pragma once

#include "engine/scene/Operations.h"

namespace Game::Controller {
class ModuleState;
}

namespace Game::View {

class ModuleLevelEffectView final : public Engine::Component {
public:
    // Operations for "onOwned" (the player has just bought it), "onOwn" (the scene opens and it is there already) and
    // "onUpgrade" (each further level); "ignoreOnChange": leaves all three out; "ownedEffects": paths of objects that
    // are seen while the module is owned.
    static void Describe(Engine::Description<ModuleLevelEffectView>& d);

protected:
    void OnStart() override;

private:
    void ShowOwned(bool isOwned);
    void OnLevel(int level);

    bool ignoreOnChange = false;
    Engine::BoundEvent<> onOwned, onOwn, onUpgrade;
    std::vector<Engine::Ref<Engine::SceneObject>> ownedEffects;

    Controller::ModuleState* module = nullptr;
    int startLevel = 0; // at which it was found or bought
};

} // namespace Game::View
