#include "Game/UI/Skins/SkinsModal.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Skins/SkinsController.h"
#include "Game/UI/Skins/SkinModal.h"
#include "Game/UI/Skins/SkinUI.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Shape.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using Skin = std::shared_ptr<Data::SkinInfo>;

void SkinsModal::OnStart() {
    skins->LookAtSkins();
    for (const auto& [group, groupSkins] : skins->GetSkins()) {
        auto& section = *groupUI.Make(*content).Get<SkinsGroupUI>();
        section.Object().name = group->Name();
        section.Init(*group);
        for (const Skin& skin : groupSkins) {
            auto& card = *skinCardUI.Make(section.Content()).Get<SkinCardUI>();
            card.Object().name = skin->Id();
            card.Follow(skin);
            card.OnClicked.AddListener(this, [this](const Skin& clicked) { modals->Show<SkinModal>(clicked); });
        }
    }
}

void SkinsGroupUI::Init(const Data::UnitsGroup& group) {
    title->SetID(group.ToLocalizationId());
}

void SkinCardUI::OnStart() {
    if (auto* const button = Object().Get<Engine::Button>())
        button->OnClick.AddListener(this, &SkinCardUI::Select);
    const auto onChange = [this](const Skin& changed) {
        if (changed == skinInfo)
            UpdateUI();
    };
    for (auto* const event : {&skins->OnUnlockedSkin, &skins->OnSelectedSkin, &skins->OnDeselectedSkin})
        event->AddListener(this, onChange);
    UpdateUI();
}

void SkinCardUI::UpdateUI() {
    const bool isUnlocked = skins->IsUnlockedSkins(*skinInfo), isWorn = skins->IsWorn(*skinInfo);
    skin->Show(*skinInfo, isUnlocked);
    selected->SetActive(isWorn);
    card->SetBox(isWorn ? selectedCard : isUnlocked ? usualCard : lockedCard);
}

void SkinsModal::Describe(Engine::Description<SkinsModal>& d) {
    d.Bases<Component>();
    d.Authored<&SkinsModal::groupUI, &SkinsModal::skinCardUI, &SkinsModal::content>();
    d.Injected(&SkinsModal::skins, &SkinsModal::modals);
}

void SkinsGroupUI::Describe(Engine::Description<SkinsGroupUI>& d) {
    d.Bases<Component>();
    d.Authored<&SkinsGroupUI::title, &SkinsGroupUI::content>();
}

void SkinCardUI::Describe(Engine::Description<SkinCardUI>& d) {
    d.Bases<Component>();
    d.Authored<&SkinCardUI::skin, &SkinCardUI::card, &SkinCardUI::usualCard, &SkinCardUI::selectedCard,
               &SkinCardUI::lockedCard, &SkinCardUI::selected>();
    d.Injected(&SkinCardUI::skins);
}

} // namespace Game::UI
