// Colours in rich text.
#pragma once

#include <string>

namespace Engine {
struct Color;
}

namespace Core {

// "F08262FF": red, green, blue and opacity.
std::string ToHex(const Engine::Color& color);
// "F08262", for texts that bring their own opacity.
std::string ToOpaqueHex(const Engine::Color& color);

} // namespace Core
