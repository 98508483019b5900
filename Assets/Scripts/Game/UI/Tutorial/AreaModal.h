// A window with nothing but a place to tap. What lies outside that place can't be touched.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Core {
class CanvasModal;
}
namespace Engine {
class Rectangle;
}

namespace Game::UI::Tutorial {

class AreaModal final : public Engine::Component {
public:
    // In parts of the window: (0, 0) is its lower left corner. The point `anchor` of the place lies at `position`.
    AreaModal& SetArea(Engine::Vector2 normalizedSize = {1, 1}, Engine::Vector2 normalizedPosition = {0.5f, 0.5f},
                       Engine::Vector2 normalizedAnchor = {0.5f, 0.5f});

    void Tap();
    int TapCount() const { return tapCount; }
    Engine::Event<> OnTap;

    Core::CanvasModal& Modal() const { return *modal; }
    void Dispose();

    static void Describe(Engine::Description<AreaModal>& d);

private:
    Engine::Ref<Engine::Rectangle> area;
    Core::CanvasModal* modal = nullptr;
    int tapCount = 0;
};

} // namespace Game::UI::Tutorial
