#include "Game/UI/Profiles/TraitUI.h"

#include "Game/Controller/Profiles/TraitController.h"
#include "engine/canvas/Icon.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void TraitUI::OnStart() {
    const Data::ITraitInfo& info = *trait->Info();
    icon->SetName(info.icon);
    nameLabel->SetID(info.Id()->ToLocalizationId());
}

void TraitUI::Describe(Engine::Description<TraitUI>& d) {
    d.Bases<Component>();
    d.Authored<&TraitUI::icon, &TraitUI::nameLabel>();
    d.Injected(&TraitUI::trait);
}

void TraitInfoUI::OnStart() {
    Object().name = traitInfo->Id()->Name();
    if (icon)
        icon->SetName(traitInfo->icon);
    if (avatar)
        avatar->SetName(traitInfo->avatar);
}

void TraitInfoUI::Describe(Engine::Description<TraitInfoUI>& d) {
    d.Bases<Component>();
    d.Authored<&TraitInfoUI::icon, &TraitInfoUI::avatar>();
    d.Injected(&TraitInfoUI::traitInfo);
}

} // namespace Game::UI
