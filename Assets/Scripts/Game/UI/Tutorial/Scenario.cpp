#include "Game/UI/Tutorial/Scenario.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Battles/BattlesController.h"
#include "Game/Controller/Tutorial/TutorialController.h"
#include "Game/UI/Congratulations/CongratulationUI.h"
#include "Game/UI/Modals/Stage.h"
#include "Game/UI/Rewards/RewardUIEffects.h"
#include "Game/UI/Tutorial/CutsceneModal.h"
#include "Game/UI/Tutorial/GameSpeed.h"
#include "Game/UI/Tutorial/Passing.h"
#include "Game/UI/Tutorial/TutorialSpeechModal.h"
#include "engine/canvas/Selectable.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Scope.h"
#include "engine/runtime/Settings.h"

#include <algorithm>

namespace Game::UI::Tutorial {

using namespace Engine;
using Korvane::Helpers::IntRange;

bool Scenario::IsStartable() const {
    return tutorial->IsStartable(ScenarioName());
}

void Scenario::Start() {
    if (!IsStartable())
        return;
    tutorial->OnFinished.RemoveListener(this, &Scenario::OnFinished);
    tutorial->OnFinished.AddListener(this, &Scenario::OnFinished);
    StartAsync(cancellation.Restart()).Forget();
}

void Scenario::End() {
    if (!tutorial)
        return;
    tutorial->OnFinished.RemoveListener(this, &Scenario::OnFinished);
    cancellation.Cancel();
}

// One pass after the other, until the lesson needn't come again.
Task<> Scenario::StartAsync(CancellationToken token) {
    bool comesAgain;
    do {
        comesAgain = !IsFinishable();
        hiddenObjects.clear();
        disabledObjects.clear();
        isCleanedUp = false;
        try {
            co_await PassAsync();
        } catch (const Missed&) {
            comesAgain = true;
            ActivateWindows(true);
        } catch (const Cancelled&) {
            // It was given up, or a window in which it waited is gone. No lesson may leave the player without a HUD.
            if (isRunning)
                ActivateWindows(true);
        } catch (const std::exception& failure) {
            Log::Error(Format("Exception while executing tutorial scenario '{0}'.", ScenarioName()));
            Log::Error(failure.what());
            ActivateWindows(true);
        }
        FullCleanUp();
        if (comesAgain && !token.IsCancelled())
            co_await NextFrame();
    } while (comesAgain && !token.IsCancelled());
}

Task<> Scenario::PassAsync() {
    Log::Info(Format("Tutorial Scenario '{0}' waiting for start", ScenarioName()));
    while (modals->Stack().empty())
        co_await modals->OnStackChanged.Next();
    Prepare();
    if (cancellation.Token().IsCancelled())
        co_return; // this place has nothing to show
    if (previousScenario && !tutorial->IsFinished(previousScenario->ScenarioName())) {
        do
            co_await tutorial->OnFinished.Next();
        while (!tutorial->IsFinished(previousScenario->ScenarioName()));
        if (pause > 0)
            co_await Delay(pause);
    }
    std::optional<Stage::Turn> turn;
    do {
        turn.reset(); // nobody waits for who has missed his moment
        co_await WaitForStartAsync();
        if (!NeedsTurn())
            break;
        turn.emplace(*stage, [this] { return CanBegin(); });
        co_await Until([&] { return !IsStillTime() || turn->TryBegin(); });
    } while (!turn->HasBegun());
    const auto handle = tutorial->TryStart(ScenarioName());
    if (!handle)
        co_return;
    isRunning = true;
    Log::Info(Format("Tutorial Scenario '{0}' is starting", ScenarioName()));
    tutorial->Start(ScenarioName());
    co_await ExecuteAsync();
    if (IsFinishable()) {
        FullCleanUp();
        tutorial->OnFinished.RemoveListener(this, &Scenario::OnFinished);
        tutorial->Finish(handle, skipsCount);
        // The first lessons leave the HUD to those who follow. Without anybody it is back now.
        const auto follows = [this](const Scenario* each) { return each->previousScenario == this && each->tutorial; };
        if (std::ranges::none_of(Scenarios::All(),
                                 [&](const Scenario* each) { return follows(each) && each->IsStartable(); }))
            ActivateWindows(true);
    }
    Log::Info(Format("Tutorial Scenario '{0}' is finished", ScenarioName()));
}

void Scenario::FullCleanUp() {
    if (std::exchange(isCleanedUp, true))
        return;
    isRunning = false;
    ShowAll();
    EnableAll();
    for (const auto& window : std::exchange(borrowedWindows, {}))
        if (window && window->IsInteractable())
            window->HideInstant();
    CleanUp();
}

void Scenario::OnFinished(const std::string& name, int) {
    if (name != ScenarioName())
        return;
    EnableAll();
    ShowAll();
    CleanUp();
    cancellation.Cancel();
}

bool Scenario::CanBegin() const {
    return !IsAnyWindowOpen() && !congratulations->IsAnyDue() && !rewards->IsAnyFlying() &&
           battles->NecessityBattles().empty();
}

Core::CanvasModal* Scenario::HUD() const {
    return modals->Stack().empty() ? nullptr : modals->Stack().front();
}

bool Scenario::IsAnyWindowOpen() const {
    return modals->Stack().size() > 1;
}

SceneObject* Scenario::FindOnHUD(const std::string& path) const {
    return HUD() && !path.empty() ? HUD()->Object().Find(path) : nullptr;
}

void Scenario::Hide(SceneObject* element) {
    constexpr float Nothing = 1.0f / 64;
    if (!element || element->LocalScale().Length() < Nothing)
        return;
    element->SetLocalScale({});
    hiddenObjects.push_back(element);
}

void Scenario::Show(SceneObject* element) {
    if (element && std::erase(hiddenObjects, element))
        element->SetLocalScale({1, 1, 1});
}

void Scenario::ShowAll() {
    for (const auto& element : std::exchange(hiddenObjects, {}))
        if (element)
            element->SetLocalScale({1, 1, 1});
}

void Scenario::Disable(SceneObject* element) {
    Selectable* const control = element ? element->Get<Selectable>() : nullptr;
    if (!control || !control->IsInteractable())
        return;
    control->SetInteractable(false);
    disabledObjects.push_back(control);
}

void Scenario::EnableAll() {
    for (const auto& control : std::exchange(disabledObjects, {}))
        if (control)
            control->SetInteractable(true);
}

void Scenario::HideOnHUD(const std::vector<std::string>& paths) {
    for (const std::string& path : paths)
        Hide(FindOnHUD(path));
}

void Scenario::DisableOnHUD(const std::vector<std::string>& paths) {
    for (const std::string& path : paths)
        Disable(FindOnHUD(path));
}

void Scenario::DisableHUD(const SceneObject& except) {
    for (const Selectable* const control : HUD()->Object().GetAllInChildren<Selectable>())
        if (&control->Object() != &except)
            Disable(&control->Object());
}

void Scenario::Borrow(Core::CanvasModal& window) {
    borrowedWindows.emplace_back(&window);
}

void Scenario::ActivateWindows(bool isActive) const {
    for (Core::CanvasModal* const window : std::vector(modals->Stack()))
        window->Object().SetActive(isActive);
}

std::string Scenario::GetLocalizationId(int index) const {
    return Format("tutor_{0}_{1}", ScenarioName(), index);
}

TutorialSpeechModal* Scenario::ShowSpeechModal() const {
    return modals->Show<TutorialSpeechModal>();
}

Task<> Scenario::Speach(Ref<TutorialSpeechModal> speech, IntRange messages) {
    speech->SetTitle("tutor_title");
    for (int i = messages.min; i <= messages.max; i++) {
        speech->SetMessage(GetLocalizationId(i));
        co_await speech->OnNext.Next();
    }
}

Task<> Scenario::Speach(IntRange messages, double gameSpeed) {
    const GameSpeed speed(gameSpeed);
    const Passing<TutorialSpeechModal> speech(ShowSpeechModal(), "No speech modal");
    SceneObject& hud = HUD()->Object();
    Hide(&hud);
    co_await Speach(&*speech, messages);
    Show(&hud);
}

Task<> Scenario::Speach(IntRange messages) {
    const Ref<Core::CanvasModal> subject = IsAnyWindowOpen() ? modals->StackTop() : nullptr;
    // In the frame in which it is up, before a finger reaches it.
    co_await Until([&] { return !subject || subject->IsInteractable(); }, Phase::Late);
    for (Core::CanvasModal* const window : std::vector(modals->Stack()))
        if (window != subject)
            window->Object().SetActive(false);
    co_await Speach(messages, 0);
    ActivateWindows(true);
}

void Scenario::Skip() {
    skipsCount++;
    SkipAsync(skipping.Restart()).Forget();
}

// Until its film ends. Whoever slows the game down meanwhile is overruled.
Task<> Scenario::SkipAsync(CancellationToken) {
    const GameSpeed fast(skipCutsceneSpeed);
    double& timeScale = FrameLoop::Current().timeScale;
    while (true) {
        timeScale = std::max(timeScale, double(skipCutsceneSpeed));
        co_await Delay(0.01, Clock::Unscaled);
    }
}

Scenario::Film::Film(Scenario& scenario) : scenario(scenario), window(scenario.modals->Show<CutsceneModal>()) {
    if (window)
        window->WithSkip({&scenario, &Scenario::Skip});
}

Scenario::Film::~Film() {
    scenario.skipping.Cancel();
    if (window)
        window->Dispose();
}

void Scenario::Describe(Description<Scenario>& d) {
    Entry::Describe(d);
    d.Authored<&Scenario::previousScenario, &Scenario::pause, &Scenario::skipCutsceneSpeed>();
    d.Injected(&Scenario::tutorial, &Scenario::battles, &Scenario::modals, &Scenario::stage, &Scenario::congratulations,
               &Scenario::rewards);
}

void Scenarios::Init(Scope& container) const {
    // Playtests of everything else switch them off.
    if (!Settings::Flag("lessons", true)) {
        std::vector<std::string> names;
        for (const Scenario* const scenario : All())
            names.push_back(scenario->ScenarioName());
        container.Get<Controller::TutorialController>().Finish(names);
        return;
    }
    for (Scenario* const scenario : All())
        try {
            container.Inject(*scenario);
            scenario->Start();
        } catch (const std::exception& failure) {
            Log::Error(Format("The lesson '{0}' can't begin: {1}", scenario->ScenarioName(), failure.what()));
        }
}

void Scenarios::End() const {
    for (Scenario* const scenario : All())
        scenario->End();
}

} // namespace Game::UI::Tutorial
