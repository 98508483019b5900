#include "Game/UI/Profiles/UnitProfileUI.h"

#include "Game/Controller/Profiles/ProfilesController.h"
#include "Game/Controller/Profiles/TraitController.h"
#include "Game/Data/Profiles/ProfilesInfo.h"
#include "Game/UI/Units/Portrait.h"
#include "Game/View/Units/UnitView.h"
#include "engine/canvas/Icon.h"
#include "engine/runtime/Scope.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void UnitProfileUI::OnStart() {
    Controller::ProfileController* const profile = profiles->TryGet(&unitView->Unit());
    Object().SetActive(profile);
    Korvane::Helpers::Show(plainUI, !profile);
    if (!profile)
        return;
    const Data::ProfileInfo& info = profile->Info();
    if (icon && info.common)
        icon->SetName(info.common->icon);
    if (avatar && info.common && info.common->avatar)
        ShowPortrait(info.common->avatar, *avatar);
    Say(profileLabel, info.profile->ToLocalizationId());
    Say(profileDescLabel, info.profile->ToLocalizationDescriptionId());
    if (traitsPlaces.empty())
        return;
    profile->OnTraitsChanged.AddListener(this, &UnitProfileUI::UpdateTraits);
    UpdateTraits(profile->Traits());
}

void UnitProfileUI::UpdateTraits(const std::vector<std::shared_ptr<Controller::ITraitController>>& traits) {
    if (!unitView)
        return; // he has left, and his card is closing
    for (const TraitsPlace& list : traitsPlaces) {
        for (Engine::SceneObject* const old : std::vector(list.Place()->Children()))
            old->Destroy();
        for (const auto& trait : traits) {
            if (!trait->Info()) // nobody described it
                continue;
            Engine::Scope entry(container);
            entry.Instance(trait);
            list.TraitUI().Make(*list.Place(), &entry);
        }
    }
}

void UnitProfileUI::TraitsPlace::Describe(Engine::Description<TraitsPlace>& d) {
    d.Authored<&TraitsPlace::place, &TraitsPlace::traitUI>();
}

void UnitProfileUI::Describe(Engine::Description<UnitProfileUI>& d) {
    using Self = UnitProfileUI;
    d.Bases<Component>();
    d.Authored<&Self::icon, &Self::avatar, &Self::profileLabel, &Self::profileDescLabel, &Self::traitsPlaces,
               &Self::plainUI>();
    d.Injected(&Self::container, &Self::unitView, &Self::profiles);
}

} // namespace Game::UI
