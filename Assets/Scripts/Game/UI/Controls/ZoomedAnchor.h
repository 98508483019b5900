// Keeps a sign over something in the scene: as large as that is in the picture, but never larger than drawn, and always
// as far from it.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Core {
class WorldAnchor;
}

namespace Game::UI {

class ZoomedAnchor {
public:
    // Without an anchor only the size follows.
    void Follow(Core::WorldAnchor* anchor, Engine::SceneObject* target);
    // To be called in each late frame. `ratio` is the camera's size at which the sign has its full size, divided by the
    // present one; `share` is how much of its size the sign has by itself.
    void Zoom(Engine::SceneObject& sign, float ratio, float share = 1);

private:
    Engine::Ref<Core::WorldAnchor> worldAnchor;
    Engine::Vector2 canvasOffset; // at full size
};

} // namespace Game::UI
