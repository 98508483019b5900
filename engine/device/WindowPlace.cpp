#include "engine/device/WindowPlace.h"

#include "engine/device/Preferences.h"
#include "engine/runtime/Program.h"

#include <SDL.h>
#include <algorithm>
#include <sstream>

namespace Engine {

namespace {

constexpr char Kept[] = "WindowPlace";
constexpr uint32_t KeptFlags = SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN_DESKTOP;

// The picture is drawn for screens of so many lines. On those with more it takes the same part of them.
constexpr float UsualLines = 1080;
constexpr float TitleBar = 40; // the highest one of the common desktops, on a usual screen

bool IsOnScreen(const SDL_Rect& window) {
    const SDL_Point grip{window.x + window.w / 2, window.y}; // below it lies the title bar that windows are moved by
    for (int i = 0; i < SDL_GetNumVideoDisplays(); i++) {
        SDL_Rect screen{};
        if (SDL_GetDisplayBounds(i, &screen) == 0 && SDL_PointInRect(&grip, &screen))
            return window.w <= screen.w && window.h <= screen.h;
    }
    return false;
}

} // namespace

WindowPlace::WindowPlace(bool isSizeWished) {
    if (isSizeWished || !TakeLast())
        TakeFirst(isSizeWished);
}

bool WindowPlace::TakeLast() {
    std::istringstream last(Program::Part<Preferences>().Text(Kept));
    return (last >> x >> y >> width >> height >> flags) && IsOnScreen({x, y, width, height});
}

void WindowPlace::TakeFirst(bool isSizeWished) {
    const ProgramOptions& options = Program::Current().Options();
    SDL_Rect screen{0, 0, options.width, options.height}, room = screen;
    SDL_GetDisplayBounds(0, &screen);
    SDL_GetDisplayUsableBounds(0, &room);
    const float growth = std::max(1.0f, float(std::min(screen.w, screen.h)) / UsualLines);
    const int bar = int(TitleBar * growth);
    const float fit = std::min(
        {isSizeWished ? 1 : growth, float(room.w) / float(options.width), float(room.h - bar) / float(options.height)});
    width = int(float(options.width) * fit);
    height = int(float(options.height) * fit);
    x = room.x + (room.w - width) / 2;
    y = room.y + bar + (room.h - bar - height) / 2;
    flags = 0;
}

void WindowPlace::Follow(SDL_Window* window) {
    const uint32_t now = SDL_GetWindowFlags(window);
    if (now & SDL_WINDOW_MINIMIZED)
        return;
    // One that fills the screen forgets that it was maximized.
    flags = now & SDL_WINDOW_FULLSCREEN_DESKTOP ? (flags & SDL_WINDOW_MAXIMIZED) | SDL_WINDOW_FULLSCREEN_DESKTOP
                                                : now & KeptFlags;
    if (!flags) { // where it comes back to from the whole screen
        SDL_GetWindowPosition(window, &x, &y);
        SDL_GetWindowSize(window, &width, &height);
    }
    std::ostringstream place;
    place << x << ' ' << y << ' ' << width << ' ' << height << ' ' << flags;
    Program::Part<Preferences>().Set(Kept, place.str());
}

} // namespace Engine
