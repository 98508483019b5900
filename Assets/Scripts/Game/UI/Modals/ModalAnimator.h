// How windows come and go: the window fades in while its panel slides up and pops out to its full size; then it slides
// down and fades away. Its buttons count once it is up, so that nobody buys with the second tap on a room.
//
// It comes on the game's time. A window that lessons open while the game is paused does without: it is there at once.
#pragma once

#include "Core/Modals/IModalAnimationProvider.h"
#include "engine/runtime/Task.h"
#include "engine/scene/References.h"

namespace Core {
class CanvasModal;
class ModalsController;
} // namespace Core
namespace Engine {
class CanvasGroup;
class Rectangle;
} // namespace Engine
namespace Game::Data {
class StyleInfo;
}

namespace Game::UI {

class ModalAnimator : public Engine::Component, public Core::IModalAnimationProvider {
public:
    // On real time, so that windows also go while the game is paused.
    float Hide() override;

    static void Describe(Engine::Description<ModalAnimator>& d);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    Engine::Task<> TakeTouchesOnceUp();
    bool IsDarkBelow() const;
    void LeaveVeil();

    Engine::Ref<Engine::CanvasGroup> fadeGroup;
    Engine::Ref<Engine::Rectangle> panel;
    const Data::StyleInfo* styleInfo = nullptr;
    const Core::ModalsController* modals = nullptr;
    Core::CanvasModal* modal = nullptr;
};

} // namespace Game::UI
