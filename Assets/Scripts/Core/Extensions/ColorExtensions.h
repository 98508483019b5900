// Colours in rich text.
#pragma once

#include <string>

namespace Engine {
struct Color;
}

namespace Core {

// "F08262FF": red, green, blue and opacity.
std::string ToHex(const Engine::Color& color);

} // namespace Core
