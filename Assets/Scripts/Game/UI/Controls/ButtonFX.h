// Lets a button click and spring under the finger, in front of its neighbours, and shake when it refuses.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Core {
class AudioController;
}
namespace Engine {
class Canvas;
class Graphic;
class Rectangle;
class Selectable;
class Sound;
} // namespace Engine

namespace Game::UI {

class ButtonFX : public Engine::Component {
public:
    void AnimatePress();
    void AnimateRelease();
    void AnimateNo();

    static void Describe(Engine::Description<ButtonFX>& d);

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void StopTweens();

    Engine::Ref<Engine::Selectable> selectable;        // what is pressed; unless given, the one here or above
    Engine::Ref<Engine::Rectangle> pressScalePlace;    // what springs; unless given, the selectable
    Engine::Ref<Engine::Rectangle> pressRotationPlace; // what turns; the same
    Engine::Ref<Engine::SceneObject> particle;         // switched on anew with each press
    Engine::Color effectColor;
    std::vector<Engine::Ref<Engine::Graphic>> appliedParticleList; // what takes that colour
    // It leaps to the first size and rests at the second one while it is held. Wide buttons have no room to leap.
    float pressPreScale = 1.4142135f, pressPostScale = 0.8740321f;
    float pressRotation = 0;                // degrees
    float pressRestoreRotationDuration = 0; // seconds
    Engine::Sound *pressSound = nullptr, *refuseSound = nullptr;
    Core::AudioController* audioController = nullptr;
    Engine::Quaternion pressRotationInitial;
    Engine::Ref<Engine::Canvas> buttonExtraCanvas;
};

} // namespace Game::UI
