#include "Game/UI/Decorations/DecorationsModal.h"

#include "Game/Controller/Decorations/DecorationsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Decorations/DecorationsInfo.h"
#include "Game/UI/Decorations/DecorationCard.h"
#include "Game/UI/Decorations/DecorationGroupCard.h"
#include "Game/UI/Decorations/DecorationPreview.h"
#include "Game/UI/Modules/StaffLimitWarning.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Looks/ModuleDecoratorView.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

namespace Game::UI {

void DecorationsModal::OnStart() {
    for (const Data::DecorationGroupInfo& info : decorations->Info().TryGet(&decorations->Location().Id())) {
        View::ModuleDecoratorView* const view = locationView->TryGetDecorator({info.decorableModuleId, 0});
        if (!view || !decorations->Improvable(info))
            continue;
        DecorationGroupCard* const group = groupCardPrefab.Make(*cardParentGroups).Get<DecorationGroupCard>();
        group->Follow(info, *view, *cardParents);
        group->OnPressed.AddListener(this, &DecorationsModal::OnPressedCard);
        group->OnCardPressed.AddListener(this, &DecorationsModal::UpdateUI);
        groups.push_back(group);
        if (!pressedGroup || info.group == decorations->Info().pressedGroupDefault)
            pressedGroup = group;
    }
    decorationPreview->Button().OnClick.AddListener(this, &DecorationsModal::Apply);
    limitStaffWarning->SetLable(unitId->ToLocalizationId());
    units->OnUnitAdded.AddListener(this, &DecorationsModal::CheckCountStaff);
    units->OnUnitRemoved.AddListener(this, &DecorationsModal::CheckCountStaff);
    if (pressedGroup)
        OnPressedCard(pressedGroup);
    CheckCountStaff();
}

void DecorationsModal::OnPressedCard(DecorationGroupCard* pressed) {
    pressedGroup = pressed;
    for (DecorationGroupCard* const group : groups)
        if (group != pressed)
            group->SetPressed(false);
    pressed->SetPressed(true);
    UpdateUI();
}

void DecorationsModal::UpdateUI() {
    decorationPreview->Show(pressedGroup->PressedCard());
    decorationCount->SetText(Engine::Format("<color=pos>{0}</color>/{1}", decorations->CountAvailable(),
                                            decorations->Info().GetDecorationCount()));
}

void DecorationsModal::Apply() {
    pressedGroup->Apply();
    UpdateUI();
}

void DecorationsModal::CheckCountStaff() {
    const bool isAnybodyThere = units->GetCountAll(unitId) > 0;
    limitStaffWarning->Object().SetActive(!isAnybodyThere);
    Korvane::Helpers::Show(shade, !isAnybodyThere);
    decorationPreview->Button().SetInteractable(isAnybodyThere);
}

void DecorationsModal::OnDestroy() {
    if (!cameraController)
        return; // the location goes, too
    for (DecorationGroupCard* const group : groups)
        group->HidePreview();
    cameraController->SetFree(false);
}

void DecorationsModal::Describe(Engine::Description<DecorationsModal>& d) {
    d.Bases<Component>();
    d.Authored<&DecorationsModal::groupCardPrefab, &DecorationsModal::decorationPreview,
               &DecorationsModal::cardParentGroups, &DecorationsModal::cardParents, &DecorationsModal::decorationCount,
               &DecorationsModal::limitStaffWarning, &DecorationsModal::shade, &DecorationsModal::unitId>();
    d.Injected(&DecorationsModal::decorations, &DecorationsModal::units, &DecorationsModal::locationView,
               &DecorationsModal::cameraController);
}

} // namespace Game::UI
