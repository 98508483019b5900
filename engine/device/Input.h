// What the player does with fingers, mouse and keys. The window, a test or the playtest tool says what happens; the
// next frame sees it.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/runtime/Lifetime.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

inline constexpr int MousePointer = -1; // fingers count from 0

struct PointerEvent {
    enum class Kind { Move, Down, Up, Wheel };

    Kind kind;
    int pointer;
    Vector2 position; // in pixels of the screen, from its upper left corner
    Vector2 wheel;    // notches to the right and away from the player
};

// Printable keys have the code of their character in lower case.
enum class Key : int { Backspace = 8, Enter = 13, Back = 27, Space = 32, Delete = 127, Left = 256, Right, Home, End };

class Input : public Trackable {
public:
    Input();

    void Feed(const PointerEvent& event) { next.pointers.push_back(event); }
    void Press(Key key) { next.keys.push_back(key); }
    void Type(std::string_view text) { next.text += text; }

    // What happened since the frame before, in its order.
    const std::vector<PointerEvent>& Pointers() const { return current.pointers; }
    const std::vector<Key>& Keys() const { return current.keys; }
    const std::string& Text() const { return current.text; }
    // True in one frame for each press, however long the key is held.
    bool WentDown(Key key) const;
    // The same, and nobody else sees it any more.
    bool Take(Key key) { return std::erase(current.keys, key) > 0; }

    // Of the device, in units of gravity. A desktop lies still.
    Vector3 acceleration{0, 0, -1};

    // "back", "space", "a": how scripts name a key. Anything else throws std::invalid_argument.
    static Key KeyNamed(std::string_view name);

private:
    struct Happenings {
        std::vector<PointerEvent> pointers;
        std::vector<Key> keys;
        std::string text;
    };
    void BeginFrame();

    Happenings current, next;
};

} // namespace Engine
