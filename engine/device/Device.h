// What the game asks of the player's device. It only notes the wishes: the window fulfils them, and where there is
// none, tests and scripts can still see them.
#pragma once

#include "engine/runtime/Event.h"

#include <string>

namespace Engine {

class Device : public Trackable {
public:
    // Opens a web page, a store page or a new mail. Other kinds of addresses throw std::invalid_argument.
    void OpenLink(const std::string& address);
    Event<std::string> OnLink;

    void SetClipboard(std::string text);
    const std::string& Clipboard() const { return clipboard; }
    Event<std::string> OnClipboard;

    // Ends the program after this frame, as closing the window does.
    void Quit() { isQuitting = true; }
    bool IsQuitting() const { return isQuitting; }

    // The device asks everybody to make room.
    Event<> OnLowMemory;

private:
    std::string clipboard;
    bool isQuitting = false;
};

} // namespace Engine
