/*
 * Tells an actor that it enters or leaves an area, once for each area on the list of the trigger
 * it touched. An area joins its source's list, or its own without a source, whenever it is
 * enabled.
 */
#include "Game/View/Modules/ModuleArea.h"

#include "Game/View/Modules/ModuleView.h"

namespace Game::View {

const ModuleView* ModuleArea::GetModuleView() const {
    return Object().Get<ModuleView>();
}

void ModuleArea::OnEnable() {
    auto& areas = sourceArea ? sourceArea->destinations : destinations;
    // Taken out first, so that switching an area off and on leaves one entry, not two.
    std::erase(areas, this);
    areas.emplace_back(this);
}

void ModuleArea::OnTriggerEnter(Engine::Collider& body) {
    // The loop walks a copy, since an actor's answer may enable an area and so change the list.
    if (auto* const actor = body.Object().GetInParents<IModuleAreaActor>())
        for (const auto& area : std::vector(destinations))
            if (area && area->IsActive())
                actor->Enter(*area);
}

// Also of an area that was switched off meanwhile: nobody takes along what it gave him.
void ModuleArea::OnTriggerExit(Engine::Collider& body) {
    if (auto* const actor = body.Object().GetInParents<IModuleAreaActor>())
        for (const auto& area : std::vector(destinations))
            if (area)
                actor->Exit(*area);
}

void ModuleArea::Describe(Engine::Description<ModuleArea>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleArea::sourceArea>();
}

} // namespace Game::View
