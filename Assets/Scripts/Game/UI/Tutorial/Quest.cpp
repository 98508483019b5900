#include "Game/UI/Tutorial/Quest.h"

#include "Core/Time/AbsenceController.h"
#include "Game/Controller/Boosts/GiftController.h"
#include "Game/Controller/Garbage/GarbageController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/UI/Bank/BankUI.h"
#include "Game/UI/Tutorial/TutorialSpeechModal.h"
#include "Game/View/Camera/CameraController.h"
#include "Game/View/Locations/LocationView.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Tween.h"

namespace Game::UI::Tutorial {

using namespace Engine;

// Nobody is welcomed back in the middle of the first lessons.
void Quest::Prepare() {
    HideOnHUD(hudHidePaths);
    bankUI->SetEnabled(false);
    gift->Activate(false);
}

void Quest::CleanUp() {
    PointingScenario::CleanUp();
    locationView->Location().Absence().Reset();
    bankUI->SetEnabled(true);
    gift->Activate(true);
    garbage->SetEnabled(true);
}

// The lesson before has just given back what it had hidden first. Nobody sees it for a moment.
Task<> Quest::WaitForStartAsync() {
    Prepare();
    co_return;
}

Task<> Quest::ExecuteAsync() {
    garbage->SetEnabled(false);
    co_await NextFrame(Phase::Update, 3);
    const SceneObject* const list = FindOnHUD(hudQuestPath);
    if (!list || list->Children().empty())
        co_return;
    co_await SpeakAsync(list->Children().front());
    if (const auto& last = locationView->Get(outroModule); !last.empty())
        camera->SetTarget(&last.front()->Object());
    co_await Delay(0.5);
}

Task<> Quest::SpeakAsync(Ref<SceneObject> quest) {
    const Passing<TutorialSpeechModal> speech(ShowSpeechModal(), "No speech modal");
    speech->SetTitle("tutor_title");
    speech->SetMessage(GetLocalizationId(0)); // at once: without words his bubble is smaller
    co_await NextFrame();
    const SceneObject* const quests = FindOnHUD(hudQuestsPath);
    if (CanvasGroup* const group = quests ? quests->Get<CanvasGroup>() : nullptr) {
        Tween::KillAll(group);
        Tween::To(group, &CanvasGroup::alpha, 1, 0.25);
    }
    const Passing<Finger> light = PointAt(*quest);
    light->HideFinger();
    co_await speech->OnNext.Next();
}

void Quest::Describe(Description<Quest>& d) {
    d.Bases<PointingScenario>();
    d.Authored<&Quest::outroModule, &Quest::hudQuestsPath, &Quest::hudQuestPath>();
    d.Injected(&Quest::bankUI, &Quest::garbage, &Quest::gift);
}

} // namespace Game::UI::Tutorial
