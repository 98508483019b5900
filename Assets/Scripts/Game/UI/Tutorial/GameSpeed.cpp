#include "Game/UI/Tutorial/GameSpeed.h"

#include "engine/runtime/FrameLoop.h"

namespace Game::UI::Tutorial {

GameSpeed::GameSpeed(double timeScale, bool isDisposeResetTime) : isDisposeResetTime(isDisposeResetTime) {
    Engine::FrameLoop::Current().timeScale = timeScale;
}

GameSpeed::~GameSpeed() {
    if (isDisposeResetTime)
        Engine::FrameLoop::Current().timeScale = 1;
}

} // namespace Game::UI::Tutorial
