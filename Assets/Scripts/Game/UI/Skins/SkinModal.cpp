#include "Game/UI/Skins/SkinModal.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Skins/SkinsController.h"
#include "Game/UI/Controls/ButtonColor.h"
#include "Game/UI/Shop/ShopModal.h"
#include "Game/UI/Skins/SkinUI.h"
#include "engine/canvas/Selectable.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

void SkinModal::OnStart() {
    const auto& all = skins->Info().All();
    selectSkin = *std::ranges::find(all, skinInfo, &std::shared_ptr<Data::SkinInfo>::get);
    selectButton->OnClick.AddListener(this, &SkinModal::Interact);
    for (auto* const event : {&skins->OnUnlockedSkin, &skins->OnSelectedSkin, &skins->OnDeselectedSkin})
        event->AddListener(this, &SkinModal::UpdateUI);
    UpdateUI();
}

void SkinModal::UpdateUI() {
    const bool isUnlocked = skins->IsUnlockedSkins(*selectSkin);
    skin->Show(*selectSkin, isUnlocked);
    const SkinStateStyle& style = isUnlocked ? skins->IsWorn(*selectSkin) ? selectedStyle : unselectedStyle
                                  : selectSkin->rarityId->IsEarned() ? earnedStyle
                                                                     : lockedStyle;
    style.SetStyle(*selectButton);
}

void SkinModal::Interact() {
    if (!skins->IsUnlockedSkins(*selectSkin)) {
        modal->Hide();
        ShopModal::Open(*modals, Data::StoreCategory::SkinChests);
    } else if (!skins->IsWorn(*selectSkin))
        skins->SelectedSkin(selectSkin);
}

void SkinModal::NextSkin(int step) {
    const auto& all = skins->Info().All();
    const int count = int(all.size()), now = int(std::ranges::find(all, selectSkin) - all.begin());
    selectSkin = all[size_t((now + step + count) % count)];
    UpdateUI();
}

void SkinModal::SkinStateStyle::SetStyle(Engine::Button& button) const {
    button.SetInteractable(interactable);
    if (auto* const face = button.Object().Get<ButtonColor>())
        face->SetInteractable(color);
    if (auto* const label = button.Object().GetInChildren<Korvane::Localization::LocalizeText>())
        label->SetID(localize);
}

void SkinModal::SkinStateStyle::Describe(Engine::Description<SkinStateStyle>& d) {
    d.Authored<&SkinStateStyle::interactable, &SkinStateStyle::color, &SkinStateStyle::localize>();
}

void SkinModal::Describe(Engine::Description<SkinModal>& d) {
    d.Bases<Component>();
    d.Authored<&SkinModal::skin, &SkinModal::selectButton, &SkinModal::lockedStyle, &SkinModal::earnedStyle,
               &SkinModal::selectedStyle, &SkinModal::unselectedStyle>();
    d.Injected(&SkinModal::skins, &SkinModal::skinInfo, &SkinModal::modals, &SkinModal::modal);
}

} // namespace Game::UI
