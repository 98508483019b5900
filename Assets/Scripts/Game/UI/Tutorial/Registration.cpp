#include "Game/UI/Tutorial/Registration.h"

#include "Core/Audio/AudioController.h"
#include "Core/Time/AbsenceController.h"
#include "Game/Controller/Boosts/GiftController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitGroupsController.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/UI/Bank/BankUI.h"
#include "Game/UI/Tutorial/GameSpeed.h"
#include "Game/UI/Tutorial/Passing.h"
#include "Game/UI/Tutorial/TutorialSpeechModal.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/UsableModule.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsDeliveryView.h"
#include "Game/View/Units/UnitsView.h"
#include "engine/navigation/NavAgent.h"
#include "engine/runtime/FrameLoop.h"

#include <numbers>

namespace Game::UI::Tutorial {

using namespace Engine;
using Controller::IParam;
using Korvane::Helpers::IntRange;
using View::ModuleView;
using View::UnitView;

// Where the camera shows what is spoken about: above the face of who speaks.
constexpr Vector2 AboveSpeech{0.5f, 0.68f};
// Where a boat lies, so that the shore fills the picture and not the sea.
constexpr Vector2 BelowShore{0.4f, 0.36f};
// How near it comes to somebody, measured by the room where he is going.
constexpr float Near = 0.381966f, Halfway = 0.618034f;

void Registration::Prepare() {
    ActivateWindows(false);
    bankUI->Object().SetActive(false);
    gift->Activate(false);
}

void Registration::CleanUp() {
    camera->SetFree(false);
    locationView->Location().Absence().Reset();
    bankUI->Object().SetActive(true);
    gift->Activate(true);
}

Task<> Registration::ExecuteAsync() {
    Prepare();
    const auto& focused = locationView->Get(registrationCameraFocusModule);
    const auto& desks = focused.empty() ? locationView->Get(registrationModule) : focused;
    auto* const delivery = locationView->Object().GetInChildren<View::UnitsDeliveryView>();
    if (desks.empty() || !delivery)
        throw std::runtime_error("There is no registration module view");
    ModuleView& desk = *desks.front();
    // Nobody could come, and the player would wait without a HUD until somebody goes home.
    if (groups->GetCapacity(guestsGroup) <= groups->GetCountAll(guestsGroup))
        co_return;

    co_await Speach(IntRange(0, 2), 0);
    co_await ArriveAsync(*delivery, desk);
    co_await Speach(IntRange(3, 4), 0);
    co_await ServeAsync(desk);
    co_await SignAsync();
    co_await LeaveDeskAsync(desk);
}

Task<> Registration::ArriveAsync(View::UnitsDeliveryView& delivery, ModuleView& desk) {
    const Film film(*this);
    camera->SetTarget(&delivery.Object(), BelowShore, 2);
    delivery.nextGroupSize = 1; // others would stand in the picture, and nobody speaks of them
    delivery.Schedule(1.0f / 4096, true);
    const Ref<UnitView> first = co_await delivery.OnSpawned.Next();
    camera->SetTarget(&first->Object());
    const auto isAshore = [&first] { return first->InteractsWith("Ashore") && first->ActionValue()->isActive; };
    co_await Until([&] { return !first || isAshore() || FindRegistering(true); });
    audio->PlaySound(cheer);
    co_await Until([this] { return FindRegistering(true); });
    guestView = FindRegistering(true);
    camera->SetTarget(&guestView->Object(), &delivery.Object(), AboveSpeech, 1);
    while (guestView && guestView->ActionValue() && !guestView->ActionValue()->isActive)
        co_await guestView->ActionValue()->isActive.NextChange();
    camera->SetTarget(&desk.Object(), AboveSpeech);
}

Task<> Registration::ServeAsync(ModuleView& desk) {
    const Film film(*this);
    movesOnSkip = true;
    co_await Until([this] { return FindRegistering(false); });
    staffView = FindRegistering(false);
    camera->SetTarget(&staffView->Object(), &desk.Object(), AboveSpeech, Near);
    while (staffView && staffView->ActionValue() && !staffView->ActionValue()->isActive)
        co_await staffView->ActionValue()->isActive.NextChange();
}

// He signs fast while Pip speaks, and then waits until Pip has finished.
Task<> Registration::SignAsync() {
    const GameSpeed fast(std::numbers::pi);
    const Passing<TutorialSpeechModal> speech(ShowSpeechModal(), "No speech modal");
    const Trackable pause;
    groups->TryGetCountPersistent(guestsGroup)->OnChanged.AddListener(&pause, [](double) {
        FrameLoop::Current().timeScale = 0;
    });
    co_await Speach(&*speech, IntRange(5, 9));
}

Task<> Registration::LeaveDeskAsync(ModuleView& desk) {
    const Film film(*this);
    skipped = movesOnSkip = false; // he is moved once he has set out
    if (IParam* const registered = groups->TryGetCountPersistent(guestsGroup); registered->Value() < 0.5) {
        const GameSpeed fast(5);
        co_await registered->NextChange();
    }
    co_await Until([this] { return !guestView || guestView->Agent().Velocity().Length() > 1; });
    if (!guestView)
        co_return;
    if (skipped)
        ForcedMove(true);
    camera->SetTarget(&guestView->Object(), &desk.Object(), {}, Halfway);
    co_await Until([this] { return !guestView || !guestView->Agent().HasPath(); });
}

UnitView* Registration::FindRegistering(bool isGuest) const {
    for (UnitView* const unit : unitsView->UnitViews()) {
        auto* const usable = dynamic_cast<View::UsableModule*>(unit->ActionInteractable());
        const auto* const module = usable ? dynamic_cast<ModuleView*>(&usable->Entity()) : nullptr;
        if (module && module->Id() == registrationModule &&
            unit->Unit().Info().Group()->IsWithin(*guestsGroup) == isGuest)
            return unit;
    }
    return nullptr;
}

void Registration::Skip() {
    skipped = true;
    if (movesOnSkip)
        ForcedMove(false);
    Scenario::Skip();
}

void Registration::ForcedMove(bool isGuest) {
    const auto endOfWay = [](UnitView& unit) {
        const NavPath path = unit.Agent().Path();
        return path.corners.empty() ? unit.Object().Position() : path.corners.back();
    };
    if (guestView)
        guestView->Agent().Warp(endOfWay(*guestView));
    if (staffView && guestView)
        staffView->Agent().Warp(isGuest ? guestView->Object().Position() : endOfWay(*staffView));
    movesOnSkip = false;
}

void Registration::Describe(Description<Registration>& d) {
    d.Bases<Scenario>();
    d.Authored<&Registration::guestsGroup, &Registration::registrationModule,
               &Registration::registrationCameraFocusModule, &Registration::cheer>();
    d.Injected(&Registration::camera, &Registration::locationView, &Registration::unitsView, &Registration::groups,
               &Registration::bankUI, &Registration::gift, &Registration::audio);
}

} // namespace Game::UI::Tutorial
