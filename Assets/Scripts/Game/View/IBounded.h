// What takes up room in the world, so that the camera and the overlays know where it is.
#pragma once

#include "engine/runtime/Geometry.h"

namespace Game::View {

class IBounded {
public:
    virtual ~IBounded() = default;
    // In the object's own space.
    virtual Engine::Bounds LocalBounds() const = 0;
};

} // namespace Game::View
