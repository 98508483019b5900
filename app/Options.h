// What may stand behind the game's name on the command line. The playtest tool takes the same.
#pragma once

#include "engine/runtime/Program.h"

#include <filesystem>
#include <span>
#include <string>
#include <vector>

namespace App {

inline const std::string OptionsHelp = R"(  --save DIR        where the player's files live
  --content DIR     files in this folder stand in for those of Assets
  --settings FILE   service addresses, autosave period, plain or enciphered saves
  --seed N          the same seed gives the same game again
  --size 540x960    of the picture, in pixels
)";

// Fills in the options and gives back the words that are none. Throws std::invalid_argument with a sentence for the
// player when something is wrong.
std::vector<std::string> ReadOptions(std::span<char*> words, Engine::ProgramOptions& options);

// Where this computer keeps the files of a player who names no folder.
std::filesystem::path UsualSaveFolder();

} // namespace App
