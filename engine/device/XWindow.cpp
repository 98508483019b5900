#include "engine/device/XWindow.h"

#include <SDL_events.h>
#include <SDL_syswm.h>
#include <cstdlib>

namespace Engine {

XWindow::XWindow(SDL_Window* window, std::function<void()> farewell) : farewell(std::move(farewell)) {
    SDL_SysWMinfo info;
    SDL_VERSION(&info.version);
    if (!SDL_GetWindowWMInfo(window, &info) || info.subsystem != SDL_SYSWM_X11)
        return;
    Display* const display = info.info.x11.display;
    // Usually both of these end the whole program, and what the player did last would be lost. The second one must not
    // return: X11 would write beyond its own memory, or wait for ever.
    XSetIOErrorHandler([](Display*) { return 0; });
    XSetIOErrorExitHandler(
        display,
        [](Display*, void* self) {
            static_cast<XWindow*>(self)->farewell();
            std::_Exit(0);
        },
        this);
    XWindowAttributes attributes;
    XGetWindowAttributes(display, info.info.x11.window, &attributes);
    XSelectInput(display, info.info.x11.window, attributes.your_event_mask | VisibilityChangeMask);
    SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
}

void XWindow::Handle(const SDL_Event& event) {
    const SDL_SysWMmsg& message = *event.syswm.msg;
    if (message.subsystem == SDL_SYSWM_X11 && message.msg.x11.event.type == VisibilityNotify)
        isCovered = message.msg.x11.event.xvisibility.state == VisibilityFullyObscured;
}

} // namespace Engine
