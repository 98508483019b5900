/*
 * Leads the player through the upgrade of one part of a room, from the tap on the room to the
 * closing of the window. ExecuteAsync finds the room and the part by their authored ids, then
 * hands over to UpgradeAsync, which opens the window. There ChooseAsync has to finish before the
 * upgrade button is made usable, so that the right part is selected when the player pays nothing
 * for it. The level of the part, not the click, tells that the upgrade has happened.
 */
#include "Game/UI/Tutorial/Upgrade.h"

#include "Core/Modals/ModalsController.h"
#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Modules/ModuleState.h"
#include "Game/UI/Modules/ModuleToggle.h"
#include "Game/UI/Modules/ModuleUpgradeModal.h"
#include "Game/UI/Tutorial/FreeOfCharge.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Locations/LocationView.h"
#include "engine/canvas/Toggle.h"
#include "engine/runtime/FrameLoop.h"

#include <algorithm>

namespace Game::UI::Tutorial {

using namespace Engine;
using Korvane::Helpers::IntRange;
using View::ModuleView;

// The level that the part has in a new game.
constexpr int FirstLevel = 1;

Task<> Upgrade::ExecuteAsync() {
    co_await NextFrame(Phase::Update, 5);
    const auto& rooms = locationView->Get(roomModule);
    if (rooms.empty())
        throw std::runtime_error("There is no room module view");
    ModuleView& room = *rooms.front();
    const auto& parts = room.Submodules();
    const auto part = std::ranges::find(parts, upgradeModule, &ModuleView::Id);
    if (part == parts.end())
        throw std::runtime_error("The room has nothing to upgrade");
    // A part that is at level 2 or higher already ends the lesson here, before the camera moves or
    // anything is said.
    if ((*part)->State().Level() > FirstLevel)
        co_return;
    camera->SetTarget(&room.Object());
    co_await Speach(IntRange(0, 1), 0.1);
    co_await TapAsync(room);
    co_await UpgradeAsync(room, **part);
    co_await Speach(IntRange(2, 2), 0.1);
}

Task<> Upgrade::UpgradeAsync(ModuleView& room, ModuleView& part) {
    const Ref<ModuleUpgradeModal> upgrade = modals->Show<ModuleUpgradeModal>(&room);
    if (!upgrade)
        throw std::runtime_error("ModuleUpgradeModal");
    const Ref<Core::CanvasModal> window = upgrade->Object().Get<Core::CanvasModal>();
    {
        // The block ends before CloseAsync, so the finger, the free price and the lock are gone,
        // in that order, when the window is to be closed.
        const Locked locked(*this, *window, upgrade->CloseButton());
        co_await NextFrame();
        camera->SetFree(false);
        camera->SetTarget(&room.Object());
        Core::TradeButton& button = *upgrade->SubmoduleUpgradeButton();
        button.SetInteractable(false);
        button.Button()->SetEnabled(false); // the window makes it usable again whenever it could be paid
        co_await ChooseAsync(upgrade, &part);
        button.Button()->SetEnabled(true);
        button.SetInteractable(true);
        const FreeOfCharge free(button);
        const Passing<Finger> finger = PointAtButton(button.Object());
        // The step from level 1 to level 2 ends the wait. So does the loss of the window, as the
        // player couldn't press the button after that and the lesson would hang.
        co_await Until([&] { return !window || part.State().Level() > FirstLevel; });
        if (window)
            button.Button()->SetEnabled(false);
    }
    co_await CloseAsync(window, upgrade ? upgrade->CloseButton() : nullptr);
}

Task<> Upgrade::ChooseAsync(Ref<ModuleUpgradeModal> upgrade, const ModuleView* part) const {
    const std::vector<ModuleToggle*> toggles = upgrade->Object().GetAllInChildren<ModuleToggle>();
    const auto wanted = std::ranges::find(toggles, part, &ModuleToggle::ModuleView);
    if (wanted == toggles.end())
        throw std::runtime_error("The window doesn't show what is to be upgraded");
    // Of three toggles, say, the two that aren't wanted are blocked, so the player can't upgrade
    // something else for free.
    for (ModuleToggle* const toggle : toggles)
        toggle->Toggle()->SetInteractable(toggle == *wanted);
    const Ref<Toggle> chosen = (*wanted)->Toggle();
    {
        const Passing<Finger> finger = PointAtButton((*wanted)->Object());
        // A toggle that is on already skips the loop. The state is read again after each change,
        // as a change may also switch it off.
        while (!chosen->IsOn())
            co_await chosen->OnValueChanged.Next();
    }
    chosen->SetInteractable(false);
}

void Upgrade::Describe(Description<Upgrade>& d) {
    d.Bases<PointingScenario>();
    d.Authored<&Upgrade::roomModule, &Upgrade::upgradeModule>();
}

} // namespace Game::UI::Tutorial
