#include "Game/UI/Profiles/ProfileUI.h"

#include "Core/UI/Effects/Gradient.h"
#include "Game/Data/Profiles/ProfilesInfo.h"
#include "Game/UI/Units/Portrait.h"
#include "engine/canvas/Icon.h"
#include "engine/runtime/Scope.h"
#include "packages/localization/LocalizeText.h"

#include <set>

namespace Game::UI {

void ProfileUI::OnStart() {
    if (icon)
        icon->SetName(info->icon);
    if (avatar && info->avatar)
        ShowPortrait(info->avatar, *avatar);
    if (background)
        background->SetColors(info->backgroundColors);
    Say(profileLabel, info->Id()->ToLocalizationId());
    Say(descriptionLabel, info->Id()->ToLocalizationDescriptionId());
}

// The scope of the card ends when the card is made.
void ProfileUI::OnCreate() {
    if (!traitsPlace || !traitInfoUI)
        return;
    std::set<const Data::TraitId*> shown;
    for (Data::TraitId* const id : info->EnumerateTraitIds(false)) {
        Data::ITraitInfo* const trait = profilesInfo->TryGet(id);
        if (!trait || !shown.insert(id).second)
            continue;
        Engine::Scope entry(container);
        entry.Instance(*trait);
        traitInfoUI.Make(*traitsPlace, &entry);
    }
}

void ProfileUI::Describe(Engine::Description<ProfileUI>& d) {
    d.Bases<Component>();
    d.Authored<&ProfileUI::icon, &ProfileUI::avatar, &ProfileUI::background, &ProfileUI::profileLabel,
               &ProfileUI::descriptionLabel, &ProfileUI::traitsPlace, &ProfileUI::traitInfoUI>();
    d.Injected(&ProfileUI::container, &ProfileUI::profilesInfo, &ProfileUI::info);
}

} // namespace Game::UI
