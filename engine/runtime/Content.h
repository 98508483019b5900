// The files that the game is made of, by their place in the content folders: "Models/Rooms.json". The first folder that
// has a file gives it, so that a folder of tests or of a modder can stand in front of the game's own.
#pragma once

#include "engine/runtime/Json.h"

#include <filesystem>
#include <string>
#include <vector>

namespace Engine::Content {

// Empty when no folder has the file.
std::filesystem::path Find(const std::string& file);
// Throws std::runtime_error when no folder has the file.
std::string Read(const std::string& file);
Json ReadJson(const std::string& file);
// The files below a folder with that ending (".json"), sorted, each once however many content folders have it.
std::vector<std::string> List(const std::string& folder, std::string_view ending);

} // namespace Engine::Content
