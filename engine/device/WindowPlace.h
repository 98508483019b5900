// Where the window stands and how large it is: as the player left it, else as large as the screen has room for.
#pragma once

#include <cstdint>

struct SDL_Window;

namespace Engine {

class WindowPlace {
public:
    // For a window that will be opened. A wished size is that of the program's options.
    explicit WindowPlace(bool isSizeWished);

    int x, y, width, height; // without the title bar, in the window system's own points
    uint32_t flags = 0;      // SDL's: maximized, over the whole screen

    // Notes how the window stands now; the preferences keep it.
    void Follow(SDL_Window* window);

private:
    bool TakeLast();
    void TakeFirst(bool isSizeWished);
};

} // namespace Engine
