/*
 * Switches a list of extra objects opposite to the level view itself: they are active at the
 * levels for which IsShownAt says no. The base class applies the level first.
 */
#include "Game/View/Modules/ModuleSpecializationLevelView.h"

#include "engine/scene/References.h"

namespace Game::View {

void ModuleSpecializationLevelView::ApplyLevel(int levelToShow) {
    ModuleLevelView::ApplyLevel(levelToShow);
    for (const auto& object : hiddenObjects)
        if (object)
            object->SetActive(!IsShownAt(levelToShow));
}

void ModuleSpecializationLevelView::Describe(Engine::Description<ModuleSpecializationLevelView>& d) {
    d.Bases<ModuleLevelView>();
    d.Authored("hiddenObjects", &ModuleSpecializationLevelView::hiddenObjects);
}

} // namespace Game::View
