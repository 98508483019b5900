// How scripts name the objects of the game: "Rows/Row[2]/Hire" goes through the third of the rows that are all named
// Row.
#pragma once

#include <string>
#include <string_view>

namespace Engine {
class SceneObject;
}

// Throws when there is none, and says what stands there instead.
Engine::SceneObject& ObjectAt(std::string_view path);
// The path that leads back to it.
std::string PathTo(const Engine::SceneObject& object);
