/*
 * Fills whichever icons and labels are present from the module's info; the upgrade window uses one
 * for the whole module and one for the selected part.
 */
#include "Game/UI/Modules/ModuleUI.h"

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Icon.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

// May be called again with another view, as happens whenever another part is selected.
void ModuleUI::SetView(View::ModuleView& view) {
    moduleView = &view;
    const Data::ModuleInfo& info = view.State().Info();
    if (icon)
        icon->SetName(info.modulePreview->icon);
    if (preview)
        preview->SetName(info.modulePreview->preview);
    Say(titleLabel, info.LocalizationNameId());
    Say(descLabel, info.LocalizationDescriptionId());
}

void ModuleUI::Describe(Engine::Description<ModuleUI>& d) {
    d.Bases<Component>();
    d.Authored<&ModuleUI::icon, &ModuleUI::preview, &ModuleUI::titleLabel, &ModuleUI::descLabel>();
}

} // namespace Game::UI
