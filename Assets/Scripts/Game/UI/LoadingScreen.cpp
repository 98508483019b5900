#include "Game/UI/LoadingScreen.h"

#include "engine/runtime/Program.h"
#include "engine/runtime/Random.h"
#include "engine/scene/Curtain.h"
#include "engine/scene/Tween.h"
#include "packages/localization/Localizator.h"

#include <cmath>

namespace Game::UI {

using namespace Engine;
namespace Localizator = Korvane::Localization::Localizator;

static constexpr double SecondsForALine = 2.4;

static void Tilt(const Ref<SceneObject>& object, double degrees) {
    if (object)
        object->SetLocalRotation(Quaternion::About({0, 0, 1}, float(degrees)));
}

void LoadingScreen::Open() {
    isClosing = hasFailed = false;
    progress = shown = 0;
    Tween::KillAll(group.Get());
    group->alpha = 1;
    Program::Part<Curtain>().isDown = true;
    Object().SetActive(true);
}

void LoadingScreen::ShowFailure() {
    hasFailed = true;
    line->SetText(Localizator::Get("loading_failed"));
}

void LoadingScreen::Close() {
    if (hasFailed)
        return;
    progress = 1;
    isClosing = true;
}

void LoadingScreen::OnEnable() {
    Program::Part<Curtain>().isDown = true;
    lineTime = 0;
    nextLine = size_t(Random::Range(0, int(lines.size())));
    ShowNextLine();
}

void LoadingScreen::ShowNextLine() {
    if (!lines.empty() && !hasFailed)
        line->SetText(Localizator::Get(lines[nextLine++ % lines.size()]));
}

void LoadingScreen::OnFrame() {
    const double seconds = FrameLoop::Current().Delta(Clock::Unscaled);
    time += seconds;
    lineTime += seconds;
    if (lineTime > SecondsForALine) {
        lineTime = 0;
        ShowNextLine();
    }
    // Two quick waves, then a rest.
    const double beat = std::fmod(time, 2.6);
    Tilt(arm, beat < 1.6 ? 24 * std::sin(beat / 1.6 * 4 * M_PI) : 0);
    Tilt(head, 3 * std::sin(time * 2.4));

    // Nobody has to wait for a bar that only catches up.
    shown += (progress - shown) * float(std::min(1.0, seconds * (isClosing ? 30 : 9)));
    auto& curtain = Program::Part<Curtain>();
    if (isClosing && shown > 0.995f && curtain.isSceneReady) {
        shown = 1;
        isClosing = curtain.isDown = false;
        Tween::To(group.Get(), &CanvasGroup::alpha, 0.0f, 0.35).SetUnscaled().OnComplete(this, [this] {
            Object().SetActive(false);
        });
    }
    bar->SetAmount(shown);
    percent->SetText(std::to_string(int(shown * 100)) + "%");
}

void LoadingScreen::Describe(Description<LoadingScreen>& d) {
    d.Bases<Component>();
    d.Authored<&LoadingScreen::group, &LoadingScreen::bar, &LoadingScreen::percent, &LoadingScreen::line,
               &LoadingScreen::arm, &LoadingScreen::head, &LoadingScreen::lines>();
}

} // namespace Game::UI
