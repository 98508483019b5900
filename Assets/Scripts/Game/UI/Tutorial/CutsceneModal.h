// The bars of a film, in which the player only watches. If it can be skipped, the first tap says how, and a second one
// does it as long as that is to be read.
#pragma once

#include "engine/canvas/Pointers.h"
#include "engine/scene/Tween.h"

namespace Core {
class CanvasModal;
}
namespace Engine {
class CanvasGroup;
class Graphic;
class Selectable;
} // namespace Engine

namespace Game::UI::Tutorial {

class CutsceneModal final : public Engine::Component, public Engine::PointerListener {
public:
    CutsceneModal() : PointerListener(Engine::PointerKind::Press | Engine::PointerKind::Click) {}

    // Without that, touches do nothing. It is called once at most.
    CutsceneModal& WithSkip(const Engine::Callback<void()>& action);
    void Dispose();

    void OnPointerDown(const Engine::Touch& touch) override;
    void OnPointerUp(const Engine::Touch& touch) override;
    void OnPointerClick(const Engine::Touch& touch) override;

    static void Describe(Engine::Description<CutsceneModal>& d);

protected:
    void OnCreate() override;

private:
    void ShowInfo();
    void Skip();

    Engine::Ref<Engine::Graphic> fadeBackground;
    float fadeDuration = 0.25f;
    Engine::Ref<Engine::Selectable> skipButton;
    Engine::Ref<Engine::CanvasGroup> infoView; // says how to skip
    float delayFade = 5, durationFade = 2;
    Core::CanvasModal* modal = nullptr;
    Engine::Callback<void()> skipAction;
    bool canSkip = false, isInfoRead = false; // before the finger came down
};

} // namespace Game::UI::Tutorial
