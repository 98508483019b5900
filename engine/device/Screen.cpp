#include "engine/device/Screen.h"

#include "engine/runtime/Program.h"

#include <stdexcept>

namespace Engine {

Screen::Screen() {
    const ProgramOptions& options = Program::Current().Options();
    Resize({float(options.width), float(options.height)}, dotsPerInch);
}

void Screen::Resize(Vector2 pixels, float dots) {
    if (pixels.x < 1 || pixels.y < 1 || dots <= 0)
        throw std::invalid_argument("A screen has at least one pixel, and some of them to the inch.");
    if (pixels == size && dots == dotsPerInch)
        return;
    size = pixels;
    dotsPerInch = dots;
    SetHidden({0, 0, size.x, size.y}, {});
}

void Screen::SetHidden(Rect safe, std::vector<Rect> hidden) {
    safeArea = safe;
    cutouts = std::move(hidden);
    OnChanged();
}

} // namespace Engine
