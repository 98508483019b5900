#include "Game/View/Looks/ModuleLevelEffectView.h"

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/View/Modules/ModuleView.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

namespace Game::View {

void ModuleLevelEffectView::OnStart() {
    module = &Object().Get<ModuleView>()->State();
    startLevel = module->Level();
    module->Level().OnChanged.AddListener(this, &ModuleLevelEffectView::OnLevel);
    if (module->IsOwned() && !ignoreOnChange)
        onOwn();
    module->IsOwned().Watch(this, &ModuleLevelEffectView::ShowOwned);
}

void ModuleLevelEffectView::ShowOwned(bool isOwned) {
    for (const auto& effect : ownedEffects)
        Korvane::Helpers::Show(effect, isOwned);
}

void ModuleLevelEffectView::OnLevel(int level) {
    if (!module->IsOwned() || ignoreOnChange)
        return;
    if (startLevel != 0)
        onUpgrade();
    else if (level != 0) {
        onOwned();
        startLevel = level;
    }
}

void ModuleLevelEffectView::Describe(Engine::Description<ModuleLevelEffectView>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleLevelEffectView::ignoreOnChange, &ModuleLevelEffectView::onOwned, &ModuleLevelEffectView::onOwn,
               &ModuleLevelEffectView::onUpgrade, &ModuleLevelEffectView::ownedEffects>();
}

} // namespace Game::View
