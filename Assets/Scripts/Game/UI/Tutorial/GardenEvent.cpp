#include "Game/UI/Tutorial/GardenEvent.h"

#include "Core/Time/AbsenceController.h"
#include "Game/Controller/Boosts/GiftController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/UI/Bank/BankUI.h"
#include "Game/UI/Tutorial/GameSpeed.h"
#include "Game/UI/Tutorial/Passing.h"
#include "Game/UI/Tutorial/TutorialSpeechModal.h"
#include "Game/UI/Tutorial/Undisturbed.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Locations/LocationView.h"

namespace Game::UI::Tutorial {

using namespace Engine;

constexpr int Messages = 5;

bool GardenEvent::IsAtEvent() const {
    return &locationView->Location().Id() == eventLocationId;
}

void GardenEvent::Prepare() {
    if (!IsAtEvent())
        ScenarioCancel();
}

Task<> GardenEvent::ExecuteAsync() {
    const Undisturbed undisturbed(*bankUI, *gift);
    ActivateWindows(false);
    ShowAunt();
    {
        const GameSpeed pause(0);
        const Passing<TutorialSpeechModal> speech(ShowSpeechModal(), "No speech modal");
        speech->SetTitle("tutor_" + ScenarioName() + "_title");
        speech->SetCharacterPrefab(characterPrefab);
        for (int i = 0; i < Messages; i++) {
            speech->SetMessage(GetLocalizationId(i));
            co_await speech->OnNext.Next();
        }
    }
    ActivateWindows(true);
}

// She comes for this. The camera shows her above the bubble.
void GardenEvent::ShowAunt() {
    aunt = locationView->Object().Find(auntPath);
    if (!aunt)
        return;
    aunt->SetActive(true);
    camera->SetTarget(aunt.Get(), Vector2{0.5f, 0.66f}, 2);
}

void GardenEvent::CleanUp() {
    if (IsAtEvent())
        locationView->Location().Absence().Reset();
    if (!aunt)
        return;
    camera->Release(*aunt);
    aunt->SetActive(false);
}

void GardenEvent::Describe(Description<GardenEvent>& d) {
    d.Bases<Scenario>();
    d.Authored<&GardenEvent::eventLocationId, &GardenEvent::auntPath, &GardenEvent::characterPrefab>();
    d.Injected(&GardenEvent::bankUI, &GardenEvent::camera, &GardenEvent::locationView, &GardenEvent::gift);
}

} // namespace Game::UI::Tutorial
