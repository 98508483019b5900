#include "Game/UI/Muster/MusterBonusDescriptionModal.h"

#include "Game/Controller/Params/IParam.h"
#include "Game/Data/Muster/RoyalMusterInfo.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Text.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void MusterBonusDescriptionModal::OnStart() {
    icon->SetName(paramBonusInfo->Icon());
    label->SetID(paramBonusInfo->Id()->ToLocalizationId());
    description->SetID(paramBonusInfo->Id()->ToLocalizationDescriptionId());
    bonusValue->SetText(param ? "+" + param->FormattedValue() : "");
}

void MusterBonusDescriptionModal::Describe(Engine::Description<MusterBonusDescriptionModal>& d) {
    d.Bases<Component>();
    d.Authored<&MusterBonusDescriptionModal::icon, &MusterBonusDescriptionModal::label,
               &MusterBonusDescriptionModal::description, &MusterBonusDescriptionModal::bonusValue>();
    d.Injected(&MusterBonusDescriptionModal::paramBonusInfo);
    d.Injected(&MusterBonusDescriptionModal::param, false);
}

} // namespace Game::UI
