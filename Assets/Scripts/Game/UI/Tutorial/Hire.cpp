#include "Game/UI/Tutorial/Hire.h"

#include "Core/Modals/ShowModalButton.h"
#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "Game/UI/Tutorial/FreeOfCharge.h"
#include "Game/UI/Units/UnitStaffUI.h"
#include "Game/UI/Units/UnitsStaffModal.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Interactions/ActionInfo.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/UsableModule.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsView.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Selectable.h"
#include "engine/navigation/NavAgent.h"
#include "engine/runtime/FrameLoop.h"

#include <numbers>

namespace Game::UI::Tutorial {

using namespace Engine;
using Korvane::Helpers::IntRange;

void Hire::CleanUp() {
    ShowAll();
    EnableAll();
    PointingScenario::CleanUp();
}

Task<> Hire::ExecuteAsync() {
    HUD()->Object().SetActive(true);
    if (HasHelp())
        co_return; // the game ended before the last words
    DisableOnHUD(hudDisablePaths);
    if (const auto& focused = locationView->Get(cameraFocusModule); !focused.empty())
        camera->SetTarget(&focused.front()->Object());
    {
        const Task<> cooking = LetCookStir();
        co_await Speach(IntRange(0, 3), 0.1);
    }

    const SceneObject* const panel = FindOnHUD(hudShowBottomPanelPath);
    if (CanvasGroup* const group = panel ? panel->Get<CanvasGroup>() : nullptr)
        group->alpha = 1;
    co_await OpenAsync<UnitsStaffModal>(hudShowHireButtonPath, 165);
    const Ref<UnitsStaffModal> staff = FindOpen<UnitsStaffModal>();
    const Ref<Core::CanvasModal> window = staff->Object().Get<Core::CanvasModal>();
    for (const Core::ShowModalButton* const wayOut : staff->Object().GetAllInChildren<Core::ShowModalButton>())
        Disable(&wayOut->Object());
    co_await HireAsync(staff);
    co_await CloseAsync(window, staff ? staff->CloseButton() : nullptr);
    for (const View::UnitView* const cook : unitsView->UnitViews())
        if (cook->Unit().Info().unit == unitToHire)
            camera->SetTarget(&cook->Object(), {}, std::numbers::pi_v<float>); // in the end the one who has just come
    co_await Speach(IntRange(4, 4), 0.1);
}

// More of them than come with the location.
bool Hire::HasHelp() const {
    const auto info = units->Info().TryGet(&locationView->Location().Id(), unitToHire);
    return info && units->GetCountAll(unitToHire) > info->amountInitial;
}

// By himself he would take a walk now and then, and come back slowly: time hardly passes while Pip speaks.
Task<> Hire::LetCookStir() const {
    const auto& kitchens = locationView->Get(cameraFocusModule);
    const auto cooks = units->Get(unitToHire);
    if (kitchens.empty() || cooks.empty())
        co_return;
    const Ref<View::UsableModule> pot = kitchens.front()->Object().GetInChildren<View::UsableModule>();
    const Ref<View::UnitView> cook = unitsView->TryGet(*cooks.front());
    while (cook && pot) {
        const bool isAtWork = cook->ActionInteractable() == pot.Get() || cook->TryUse(*pot, View::MoveSpeed::Walk);
        if (isAtWork && !cook->ActionValue()->isActive)
            cook->Agent().Warp(cook->ActionValue()->Info().place->Position());
        co_await NextFrame();
    }
}

Task<> Hire::HireAsync(Ref<UnitsStaffModal> staff) {
    const Locked locked(*this, *staff->Object().Get<Core::CanvasModal>(), staff->CloseButton());
    co_await NextFrame();
    staff->Highlight(unitToHire);
    UnitStaffUI* const row = OfferOnly(*staff, unitToHire);
    if (!row)
        co_return;
    const FreeOfCharge free(*row->HireButton()); // the day's plan writes the row anew
    const Passing<Finger> finger = PointAt(row->HireButton()->Object());
    finger->Anhor({0.7f, 0.22f}); // the price can be read
    co_await row->HireButton()->OnTraded.Next();
    OfferOnly(*staff, nullptr);
}

UnitStaffUI* Hire::OfferOnly(const UnitsStaffModal& staff, const Data::UnitId* unit) const {
    UnitStaffUI* offered = nullptr;
    for (UnitStaffUI* const row : staff.UnitUIs()) {
        row->FireButton()->SetInteractable(false);
        if (row->UnitInfo()->unit == unit && row->HireButton()->Object().IsActive())
            offered = row;
        else
            row->HireButton()->SetInteractable(false);
    }
    return offered;
}

void Hire::Describe(Description<Hire>& d) {
    d.Bases<PointingScenario>();
    d.Authored<&Hire::unitToHire, &Hire::cameraFocusModule, &Hire::hudShowBottomPanelPath,
               &Hire::hudShowHireButtonPath>();
    d.Injected(&Hire::units, &Hire::unitsView);
}

} // namespace Game::UI::Tutorial
