// What covers the whole scene while a place opens. Behind it the scene is made ready to be seen, a little with each
// frame, so that the game never stops for it.
#pragma once

namespace Engine {

struct Curtain {
    bool isDown = false;
    // Whether it may rise. Where nobody draws it always may.
    bool isSceneReady = true;
};

} // namespace Engine
