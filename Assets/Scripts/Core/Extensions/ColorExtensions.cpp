#include "Core/Extensions/ColorExtensions.h"

#include "engine/runtime/Format.h"
#include "engine/runtime/Geometry.h"

namespace Core {

std::string ToHex(const Engine::Color& color) {
    const auto part = [](float value) { return std::lround(std::clamp(value, 0.0f, 1.0f) * 255); };
    return Engine::Format("{0:X2}{1:X2}{2:X2}{3:X2}", part(color.r), part(color.g), part(color.b), part(color.a));
}

std::string ToOpaqueHex(const Engine::Color& color) {
    return ToHex(color).substr(0, 6);
}

} // namespace Core
