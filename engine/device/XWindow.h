// What SDL keeps to itself about a window under X11: that others cover the whole of it, and that the display has gone.
// Under other systems neither happens.
#pragma once

struct SDL_Window;
union SDL_Event;

namespace Engine {

class XWindow {
public:
    explicit XWindow(SDL_Window* window);
    XWindow(const XWindow&) = delete;

    // Takes events of the kind SDL_SYSWMEVENT.
    void Handle(const SDL_Event& event);

    bool IsCovered() const { return isCovered; }
    // The player's session has ended: nothing can be shown any more.
    bool IsGone() const { return isGone; }

private:
    bool isCovered = false, isGone = false;
};

} // namespace Engine
