#include "Game/UI/Muster/MusterBonusCard.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Muster/RoyalMusterInfo.h"
#include "Game/UI/Muster/MusterBonusDescriptionModal.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void MusterBonusCard::OnStart() {
    if (icon)
        icon->SetName(paramBonusInfo->Icon());
    if (button)
        button->OnClick.AddListener(this, &MusterBonusCard::ShowDescription);
    Say(description, paramBonusInfo->Id()->ToLocalizationId());
}

void MusterBonusCard::ShowDescription() {
    if (param)
        modals->Show<MusterBonusDescriptionModal>(paramBonusInfo, param);
    else
        modals->Show<MusterBonusDescriptionModal>(paramBonusInfo);
}

void MusterBonusCard::Describe(Engine::Description<MusterBonusCard>& d) {
    d.Bases<Component>();
    d.Authored<&MusterBonusCard::icon, &MusterBonusCard::button, &MusterBonusCard::description>();
    d.Injected(&MusterBonusCard::modals);
}

} // namespace Game::UI
