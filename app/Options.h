// What may stand behind the game's name on the command line. The playtest tool takes the same.
#pragma once

#include "engine/runtime/Program.h"

#include <filesystem>
#include <span>
#include <string>
#include <vector>

namespace App {

extern const std::string OptionsHelp; // a line for each
extern const std::string Version;

// Fills in the options and gives back the words that are none. Throws std::invalid_argument with a sentence for the
// player when something is wrong.
std::vector<std::string> ReadOptions(std::span<char*> words, Engine::ProgramOptions& options);

// Where this computer keeps the files of a player who names no folder. Throws std::runtime_error when it doesn't know.
std::filesystem::path UsualSaveFolder();

} // namespace App
