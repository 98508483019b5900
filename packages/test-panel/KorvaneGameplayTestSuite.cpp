/*
 * Ties the testing panel to the running game. OnCreate starts the log's collection and connects
 * the events of console, shake detector and popup; OnFrame then reads the keys, feeds the detector
 * and renews the frame counter. Buttons are gathered in a list by AddButton, and the popup is
 * built from it when it is first shown. Buttons added after that don't appear, because
 * UpdateButtons only refreshes those that exist.
 */
#include "packages/test-panel/KorvaneGameplayTestSuite.h"

#include "engine/canvas/InputField.h"
#include "engine/device/Input.h"
#include "engine/runtime/Program.h"

#include <cmath>

namespace Korvane::TestingGameplay {

using namespace Engine;

namespace {
// Kept as a part of the program, so that Instance finds the suite without searching the scene.
struct Suite {
    Ref<KorvaneGameplayTestSuite> instance;
};
} // namespace

// Gives null as long as no suite has been created, so callers have to check.
KorvaneGameplayTestSuite* KorvaneGameplayTestSuite::Instance() {
    KorvaneGameplayTestSuite* const instance = Program::Part<Suite>().instance.Get();
    if (!instance)
        Log::Warning("KorvaneGameplayTestSuite: plugin isn't initialized.");
    return instance;
}

void KorvaneGameplayTestSuite::OnCreate() {
    Program::Part<Suite>().instance = this;
    // The console comes before the listeners are added: the first of them hangs on it, and
    // ShowPopup dereferences it.
    console.emplace();
    console->OnNewLogReceived.AddListener(this, &KorvaneGameplayTestSuite::OnNewLogNotification);
    shakeDetector.Init(Program::Part<Input>().acceleration);
    shakeDetector.OnShaked.AddListener(this, &KorvaneGameplayTestSuite::ShowPopup);
    buttonsPopup->OnClosed.AddListener(this, &KorvaneGameplayTestSuite::OnClosedPopupEventHandler);
    buttonsPopup->OnSwitchFPS.AddListener(this, &KorvaneGameplayTestSuite::OnSwitchFPSHandler);
}

void KorvaneGameplayTestSuite::OnDestroy() {
    // From here on ShowPopup mustn't be called, as it needs the console.
    console.reset();
}

void KorvaneGameplayTestSuite::OnFrame() {
    auto& input = Program::Part<Input>();
    // Nothing behind the panel hears of it.
    if (buttonsPopup->Object().IsActive() && input.Take(Key::Back))
        ClosePopup();
    // While somebody types into a field, a space belongs to the text and doesn't open the panel.
    if (input.WentDown(Key::Space) && !InputField::Active()) {
        ShowPopup();
        OnOpenedTestPopupEvent();
    }
    // The detector sees a shake only through these values, so it has to be fed in each frame, also
    // while the panel is closed.
    shakeDetector.Refresh(input.acceleration);
    if (counterActive)
        UpdateFPS();
    OnUpdateEvent();
}

void KorvaneGameplayTestSuite::AddButton(const std::string& tabName, const std::string& buttonName,
                                         Callback<void()> buttonCallback) {
    auto tab = std::ranges::find(tabButtons, tabName, &TabButtonInfo::name);
    // Tabs stand in the order in which they were first named. Inserting may move the elements, so
    // the iterator is replaced by the one that insert returns.
    if (tab == tabButtons.end())
        tab = tabButtons.insert(tab, {tabName, {}});
    tab->testButtonsByTab.push_back({tabName, buttonName, std::move(buttonCallback)});
}

void KorvaneGameplayTestSuite::UpdateButtons() {
    buttonsPopup->UpdateButtons(tabButtons);
}

void KorvaneGameplayTestSuite::ShowPopup() {
    // Called at each opening, but it builds only once. A game in which nobody opens the panel
    // never pays for its objects.
    buttonsPopup->Init(tabButtons, *console);
    buttonsPopup->Object().SetActive(true);
}

void KorvaneGameplayTestSuite::ClosePopup() {
    // Takes the popup's own way of closing, so that OnClosed is raised here as well.
    buttonsPopup->Close();
}

void KorvaneGameplayTestSuite::OnSwitchFPSHandler() {
    // While the counter is off UpdateFPS doesn't run; switched on again, the average goes on from
    // its old value.
    counterActive = !counterActive;
    fpsText->SetEnabled(counterActive);
}

void KorvaneGameplayTestSuite::UpdateFPS() {
    // Moves a tenth of the way to the newest frame time, which keeps the number from flickering.
    // From 0.02 s, a frame of 0.03 s leads to 0.021 s, shown as 48 after rounding up.
    deltaTime += (FrameLoop::Current().Delta(Clock::Unscaled) - deltaTime) * 0.1;
    // As long as no time has passed there is nothing to divide by, and the text stays as it was.
    if (deltaTime > 0)
        fpsText->SetText("FPS: " + std::to_string(int64_t(std::ceil(1 / deltaTime))));
}

void KorvaneGameplayTestSuite::OnNewLogNotification(const Tools::LogMessage& logMessage) {
    // Players, who never open the panel, never see the dot.
    if (logMessage.IsError() && buttonsPopup->IsInited())
        notificationImage->SetActive(true);
}

void KorvaneGameplayTestSuite::Describe(Description<KorvaneGameplayTestSuite>& d) {
    d.Bases<Component>();
    d.Authored<&KorvaneGameplayTestSuite::buttonsPopup, &KorvaneGameplayTestSuite::fpsText,
               &KorvaneGameplayTestSuite::notificationImage>();
}

} // namespace Korvane::TestingGameplay
