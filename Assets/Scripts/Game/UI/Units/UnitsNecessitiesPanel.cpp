#include "Game/UI/Units/UnitsNecessitiesPanel.h"

#include "Game/Controller/Necessities/UnitsNecessity.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/UnitGroupsController.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Units/UnitsGroupInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "Game/UI/Params/ParamUI.h"
#include "Game/UI/Units/NecessityUI.h"
#include "Game/UI/Units/Portrait.h"
#include "engine/canvas/Icon.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void UnitsNecessitiesPanel::Init(const Data::UnitsGroup& group, Controller::UnitsNecessity& itsNecessity) {
    unitsGroup = &group;
    necessity = &itsNecessity;
}

void UnitsNecessitiesPanel::OnStart() {
    ShowGroup();
    if (totalIndicator)
        necessity->Value().Watch(this, &UnitsNecessitiesPanel::UpdateTotal);
    for (const Data::ParamId* const id : necessity->NecessityParamIds()) {
        const Data::ParamInfo* const info = paramsInfo->TryGet(id);
        if (!info)
            return;
        necessityUI.Make(*necessitiesPlace).Get<NecessityUI>()->Init(*info, *necessity->TryGet(id));
    }
    if (capacityLabel)
        capacityLabel->SetArgument(0, necessity->UnitsCount());
    if (!completeLabel)
        return;
    Controller::IParam* const exits = unitsGroup->exitsCountParam ? groups->TryGetExitsCount(unitsGroup) : nullptr;
    completeLabel->Object().SetActive(exits);
    if (exits)
        exits->Watch(this, &UnitsNecessitiesPanel::UpdateExits);
}

void UnitsNecessitiesPanel::ShowGroup() {
    Object().name = unitsGroup->Name();
    Say(titleLabel, unitsGroup->ToLocalizationId());
    const auto info = groups->Info().TryGet(unitsGroup);
    if (icon && info) {
        icon->SetName(info->icon);
        icon->SetColor(info->iconColor);
    }
    if (avatar && info && info->avatar)
        ShowPortrait(info->avatar, *avatar);
}

void UnitsNecessitiesPanel::UpdateTotal() {
    totalIndicator->SetColor(totalColors.Evaluate(necessity->ValueNormalized()));
}

void UnitsNecessitiesPanel::UpdateExits(double count) {
    completeLabel->Show(*unitsGroup->exitsCountParam, count);
}

void UnitsNecessitiesPanel::Describe(Engine::Description<UnitsNecessitiesPanel>& d) {
    using Self = UnitsNecessitiesPanel;
    d.Bases<Component>();
    d.Authored<&Self::titleLabel, &Self::icon, &Self::avatar, &Self::totalIndicator, &Self::totalColors,
               &Self::necessitiesPlace, &Self::necessityUI, &Self::capacityLabel, &Self::completeLabel>();
    d.Injected(&Self::paramsInfo, &Self::groups);
}

} // namespace Game::UI
