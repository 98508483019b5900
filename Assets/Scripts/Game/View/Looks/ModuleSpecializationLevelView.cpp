#include "Game/View/Looks/ModuleSpecializationLevelView.h"

#include "engine/scene/References.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

namespace Game::View {

void ModuleSpecializationLevelView::ApplyLevel(int levelToShow) {
    ModuleLevelView::ApplyLevel(levelToShow);
    for (const auto& object : hiddenObjects)
        Korvane::Helpers::Show(object, !IsShownAt(levelToShow));
}

void ModuleSpecializationLevelView::Describe(Engine::Description<ModuleSpecializationLevelView>& d) {
    d.Bases<ModuleLevelView>();
    d.Authored<&ModuleSpecializationLevelView::hiddenObjects>();
}

} // namespace Game::View
