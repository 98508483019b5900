#include "Game/UI/Tutorial/Build.h"

#include "Core/Modals/ModalsController.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Battles/BattlesController.h"
#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Necessities/NecessitiesController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/UI/Modules/ModuleConstructionModal.h"
#include "Game/UI/Tutorial/FreeOfCharge.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Interactions/InteractablePlace.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Looks/ModuleVacantView.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsView.h"
#include "engine/canvas/Selectable.h"
#include "engine/navigation/NavAgent.h"
#include "engine/runtime/FrameLoop.h"

#include <optional>

namespace Game::UI::Tutorial {

using namespace Engine;
using Korvane::Helpers::IntRange;

Task<> Build::ExecuteAsync() {
    DisableOnHUD(hudDisablePaths);
    HideOnHUD(hudHidePaths);
    co_await NextFrame();
    View::ModuleView* const room = FindRoom();
    if (!room)
        co_return;
    const Task<> nap = LetHeroDoze(*room);
    sign = room->Object().GetInChildren<View::ModuleVacantView>();
    if (sign)
        sign->Offer(std::make_shared<Core::MoneyFree>());
    camera->SetTarget(&room->Object());
    co_await Speach(IntRange(0, 0), 0.1);
    co_await TapAsync(*room);
    co_await BuyAsync(*room);
    co_await Speach(IntRange(1, 1), 1); // the room rises meanwhile, and he lies down in it
}

void Build::CleanUp() {
    if (sign)
        sign->Offer(nullptr);
    PointingScenario::CleanUp();
}

View::ModuleView* Build::FindRoom() const {
    for (View::ModuleView* const room : locationView->Get(roomModule))
        if (!room->IsOwned() && room->State().Descriptor().index <= roomModuleIndex)
            return room;
    return nullptr;
}

// By himself he would get up after some minutes. He dreams of soup, or he would collapse in the end.
Task<> Build::LetHeroDoze(const View::ModuleView& room) const {
    constexpr double Nap = 120; // seconds
    const auto findPlot = [&room] { return room.Object().GetInChildren<View::InteractablePlace>(); };
    if (const auto* const plot = findPlot(); plot && !plot->Actions().empty())
        co_await Delay(Nap); // he has just come
    while (!room.IsOwned()) {
        const auto* const plot = findPlot();
        if (View::UnitView* const hero = plot ? FindDozing(*plot) : nullptr) {
            hero->CancelAndCleanUp();
            hero->Agent().Warp(plot->Object().Position());
            hero->TryInteract(plot->Object().name, View::MoveSpeed::Walk);
            for (const Data::ParamId* const need : necessities->NecessityParamIds())
                if (Controller::IParam* const level = hero->Unit().TryGetParam(need))
                    level->Set(double(necessities->Info().range.max));
        }
        co_await Delay(Nap);
    }
}

View::UnitView* Build::FindDozing(const View::InteractablePlace& plot) const {
    const auto couldDoze = [this](const View::UnitView& hero) {
        return hero.Unit().Info().HomeModuleId() == roomModule && hero.IsPersistent() && hero.IsSpawned() &&
               !hero.IsFatal() && !battles->TryGet(hero.Unit());
    };
    const auto naps = plot.Actions();
    for (View::UnitView* const hero : unitsView->UnitViews())
        if (naps.empty() ? couldDoze(*hero) : hero->ActionValue() == naps.front().get())
            return hero;
    return nullptr;
}

Task<> Build::BuyAsync(View::ModuleView& room) {
    const Ref<ModuleConstructionModal> construction = modals->Show<ModuleConstructionModal>(&room);
    if (!construction)
        throw std::runtime_error("ModuleConstructionModal");
    const Ref<Core::CanvasModal> window = construction->Object().Get<Core::CanvasModal>();
    std::optional<Locked> locked(std::in_place, *this, *window, construction->CloseButton());
    // By then it has set the room's real price, and nobody has seen it.
    co_await NextFrame(Phase::PreUpdate);
    construction->FinishButton()->SetAction(Core::TradeButton::TradeAction::PayIfAvailable);
    const FreeOfCharge free(*construction->BuildButton());
    {
        const Passing<Finger> finger = PointAtButton(construction->BuildButton()->Object());
        bool isBought = false;
        const Trackable listening;
        construction->BuildButton()->OnTraded.AddListener(&listening, [&isBought] { isBought = true; });
        co_await Until([&] { return isBought || !window || room.IsOwned(); });
    }
    locked.reset();
    // What takes no time to build leaves nothing to do in the window.
    if (window && room.IsOwned()) {
        window->Hide();
        co_await Until([&] { return !window; });
    }
    co_await CloseAsync(window, construction ? construction->CloseButton() : nullptr);
}

void Build::Describe(Description<Build>& d) {
    d.Bases<PointingScenario>();
    d.Authored<&Build::roomModule, &Build::roomModuleIndex>();
    d.Injected(&Build::necessities, &Build::unitsView);
}

} // namespace Game::UI::Tutorial
