// The whole game, with or without a window: a program on which all classes are registered and the main scene is open.
// The loading screen stands there before the first frame.
//
//     App::Game game(options);
//     game.Loop().Step(1.0 / 60);
#pragma once

#include "engine/device/Files.h"
#include "engine/runtime/Program.h"

#include <optional>

namespace App {

class Game {
public:
    // The game's own content stands behind the folders that the options name. Throws std::runtime_error when the main
    // scene can't be opened, the save folder can't be made, or another game runs on it.
    explicit Game(Engine::ProgramOptions options);
    ~Game();

    Engine::FrameLoop& Loop() { return program.Loop(); }

private:
    std::optional<Engine::Files::Lock> lock; // on the save folder
    Engine::Program program;
};

} // namespace App
