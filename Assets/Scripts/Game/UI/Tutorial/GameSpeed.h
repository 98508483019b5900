// Runs the game at another speed while a lesson speaks or hurries. Afterwards it runs at 1 again, whatever it was
// before.
#pragma once

namespace Game::UI::Tutorial {

class GameSpeed {
public:
    explicit GameSpeed(double timeScale, bool isDisposeResetTime = true);
    GameSpeed(const GameSpeed&) = delete;
    GameSpeed& operator=(const GameSpeed&) = delete;
    ~GameSpeed();

private:
    bool isDisposeResetTime;
};

} // namespace Game::UI::Tutorial
