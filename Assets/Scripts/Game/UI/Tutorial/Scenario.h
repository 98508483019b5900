// A lesson: it waits for its moment, then speaks, points at things and waits for what the player does. All lessons wait
// at the same time; who follows on whom is authored. What a lesson hides, locks or stops is back when it ends, in
// whichever way, and only one that came to its end is never had again.
//
// The asset lives as long as the program, its run as long as the screens.
#pragma once

#include "Core/ScriptableEnum.h"
#include "engine/runtime/Task.h"
#include "engine/scene/References.h"
#include "packages/helpers/Ranges/Ranges.h"

namespace Core {
class CanvasModal;
class ModalsController;
} // namespace Core
namespace Engine {
class Scope;
class Selectable;
} // namespace Engine
namespace Game::Controller {
class BattlesController;
class TutorialController;
} // namespace Game::Controller

namespace Game::UI {
class CongratulationUI;
class RewardUIEffects;
class Stage;
} // namespace Game::UI

namespace Game::UI::Tutorial {

class Scenarios;
class TutorialSpeechModal;

class Scenario : public Core::Entry<Scenarios, Scenario> {
public:
    // Stable: the name by which it is saved, and its texts are found.
    virtual std::string ScenarioName() const = 0;
    // Others come again whenever their moment does.
    virtual bool IsFinishable() const { return true; }
    bool IsStartable() const;

    // Begins to wait for its moment, unless the player has had it. What it needs must be injected.
    void Start();
    // Whether its moment has come, and it hasn't ended.
    bool IsRunning() const { return isRunning; }
    void ScenarioCancel() { cancellation.Cancel(); }
    // The screens go.
    void End();

    static void Describe(Engine::Description<Scenario>& d);

protected:
    // As soon as there is a HUD, long before its moment.
    virtual void Prepare() = 0;
    // Ends when its moment has come.
    virtual Engine::Task<> WaitForStartAsync() = 0;
    // Whether that moment still lasts. Else it waits for the next one.
    virtual bool IsStillTime() const { return true; }
    // Whether it needn't wait any longer when nobody else speaks: what it will point at is there and can be pressed,
    // what the player has won or opened was celebrated, and no pillows fly.
    virtual bool CanBegin() const;
    // Others only show something beside whoever speaks.
    virtual bool NeedsTurn() const { return true; }
    // Throws Missed when that can't go on.
    virtual Engine::Task<> ExecuteAsync() = 0;
    // Puts back what Hide and Disable don't know of. It may be called twice.
    virtual void CleanUp() = 0;
    // The player has seen enough of a film: it runs on, as fast as it can.
    virtual void Skip();

    Core::CanvasModal* HUD() const;
    // But the HUD.
    bool IsAnyWindowOpen() const;
    // A part of the HUD, none when there is no such part.
    Engine::SceneObject* FindOnHUD(const std::string& path) const;
    // Hidden objects keep their room. What is hidden already belongs to somebody else.
    void Hide(Engine::SceneObject* element);
    void Show(Engine::SceneObject* element);
    void ShowAll();
    void Disable(Engine::SceneObject* element);
    void EnableAll();
    void HideOnHUD(const std::vector<std::string>& paths);
    void DisableOnHUD(const std::vector<std::string>& paths);
    // All that can be pressed there but one button. Some of it can be reached above windows, too.
    void DisableHUD(const Engine::SceneObject& except);
    // All open windows, the HUD too.
    void ActivateWindows(bool isActive) const;

    // "tutor_build_0"
    std::string GetLocalizationId(int index) const;
    TutorialSpeechModal* ShowSpeechModal() const;
    // Shows one message after the other, each until the player asks for the next one.
    Engine::Task<> Speach(Engine::Ref<TutorialSpeechModal> speech, Korvane::Helpers::IntRange messages);
    // The same in a window of its own, without the HUD, while the game runs that fast.
    Engine::Task<> Speach(Korvane::Helpers::IntRange messages, double gameSpeed);
    // The game stands still, and nothing else is to be seen but the window that is spoken about.
    Engine::Task<> Speach(Korvane::Helpers::IntRange messages);

    // What it is about has gone. It waits for its next moment.
    struct Missed {};

    // A window in which the lesson changes things for the player. It closes with the lesson at the latest.
    void Borrow(Core::CanvasModal& window);

    // Leaves the lesson in the middle: for a skip that leads out of it.
    void FinishForced() { OnFinished(ScenarioName(), skipsCount); }

    // A film, between two bars, that the player can skip. It ends with this object.
    class Film {
    public:
        explicit Film(Scenario& scenario);
        Film(const Film&) = delete;
        ~Film();

    private:
        Scenario& scenario;
        Engine::Ref<class CutsceneModal> window;
    };

    // Injected.
    Controller::TutorialController* tutorial = nullptr;
    Controller::BattlesController* battles = nullptr;
    Core::ModalsController* modals = nullptr;
    Stage* stage = nullptr;
    CongratulationUI* congratulations = nullptr;
    RewardUIEffects* rewards = nullptr;

private:
    Engine::Task<> StartAsync(Engine::CancellationToken);
    Engine::Task<> PassAsync();
    Engine::Task<> SkipAsync(Engine::CancellationToken);
    void FullCleanUp();
    // Somebody else has finished a lesson, maybe this one.
    void OnFinished(const std::string& name, int skips);

    Scenario* previousScenario = nullptr; // has to be finished first
    float pause = 0;                      // seconds that the player has to himself after it
    float skipCutsceneSpeed = 25;

    Engine::CancellationSource cancellation, skipping;
    std::vector<Engine::Ref<Engine::SceneObject>> hiddenObjects;
    std::vector<Engine::Ref<Engine::Selectable>> disabledObjects;
    std::vector<Engine::Ref<Core::CanvasModal>> borrowedWindows;
    int skipsCount = 0; // of all passes
    bool isRunning = false, isCleanedUp = false;
};

// All lessons there are.
class Scenarios final : public Core::ScriptableEnum<Scenarios, Scenario> {
public:
    // Hands each lesson what it needs from the screens, and starts it. A lesson that can't have it is left out.
    void Init(Engine::Scope& container) const;
    void End() const;
};

} // namespace Game::UI::Tutorial
