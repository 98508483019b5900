/*
 * Undoes the mirroring and turning that a spot inherits when it is created, and later names the
 * module above it on the label, if there are both.
 */
#include "Game/View/Modules/ModuleVacantView.h"

#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/View/Modules/ModuleView.h"
#include "packages/localization/LocalizeText.h"

namespace Game::View {

void ModuleVacantView::OnCreate() {
    const Engine::Vector3 scale = Object().Scale();
    // Under a parent mirrored to -1, the scale reads -1; a local scale of -1 makes the product
    // positive again. Only the sign is kept, and 0 counts as positive.
    const auto unmirrored = [](float part) { return part < 0 ? -1.f : 1.f; };
    Object().SetLocalScale({unmirrored(scale.x), unmirrored(scale.y), unmirrored(scale.z)});
    Object().SetRotation(Engine::Quaternion::Turn(worldRotation));
}

void ModuleVacantView::OnStart() {
    const auto* const view = Object().GetInParents<ModuleView>();
    if (moduleNameLabel && view)
        moduleNameLabel->SetID(view->Module().Info().LocalizationNameId());
}

void ModuleVacantView::Describe(Engine::Description<ModuleVacantView>& d) {
    d.Bases<Component>();
    d.Authored("worldRotation", &ModuleVacantView::worldRotation);
    d.Authored("moduleNameLabel", &ModuleVacantView::moduleNameLabel);
}

} // namespace Game::View
