// The whole game, with or without a window: a program on which all classes are registered and the main scene is open.
// The loading screen stands there before the first frame.
//
//     App::Game game(options);
//     game.Loop().Step(1.0 / 60);
#pragma once

#include "engine/runtime/Program.h"

namespace App {

class Game {
public:
    // The game's own content stands behind the folders that the options name. Throws std::runtime_error when the main
    // scene can't be opened or the save folder can't be made.
    explicit Game(Engine::ProgramOptions options);
    ~Game();

    Engine::FrameLoop& Loop() { return program.Loop(); }

private:
    Engine::Program program;
};

} // namespace App
