// How windows come and go: the window fades in while its panel slides up and pops out to its full size; then it slides
// down and fades away.
#pragma once

#include "Core/Modals/IModalAnimationProvider.h"
#include "engine/scene/References.h"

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
    void OnStart() override;

private:
    Engine::Ref<Engine::CanvasGroup> fadeGroup;
    Engine::Ref<Engine::Rectangle> panel;
    const Data::StyleInfo* styleInfo = nullptr;
};

} // namespace Game::UI
