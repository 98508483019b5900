#include "Game/UI/Profiles/ProfilesModal.h"

#include "Game/Data/Profiles/ProfilesInfo.h"
#include "engine/canvas/Selectable.h"
#include "engine/runtime/Scope.h"

namespace Game::UI {

void ProfilesModal::OnStart() {
    for (const auto& info : profilesInfo->CommonProfileInfos()) {
        Engine::Scope card(container);
        card.Instance(info);
        profileCard.Make(*profilesPlace, &card);
    }
}

void ProfilesModal::Describe(Engine::Description<ProfilesModal>& d) {
    d.Bases<Component>();
    d.Authored<&ProfilesModal::profilesPlace, &ProfilesModal::profileCard, &ProfilesModal::closeButton>();
    d.Injected(&ProfilesModal::container, &ProfilesModal::profilesInfo);
}

} // namespace Game::UI
