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
enum class Key : int {
    None,
    Backspace = 8,
    Enter = 13,
    Back = 27,
    Space = 32,
    Delete = 127,
    Left = 256,
    Right,
    Home,
    End,
    SelectAll,
    Copy,
    Cut
};

// A key that went down, or a text that the player typed or pasted.
struct Stroke {
    Key key = Key::None;
    bool selects = false; // the shift key is held: what the cursor passes is selected
    std::string text;

    bool operator==(const Stroke&) const = default;
};

class Input : public Trackable {
public:
    Input();

    void Feed(const PointerEvent& event) { next.pointers.push_back(event); }
    void Press(Key key, bool selects = false) { next.strokes.push_back({key, selects, ""}); }
    void Type(std::string_view text) { next.strokes.push_back({Key::None, false, std::string(text)}); }

    // What happened since the frame before, in its order.
    const std::vector<PointerEvent>& Pointers() const { return current.pointers; }
    const std::vector<Stroke>& Strokes() const { return current.strokes; }
    // True in one frame for each press, however long the key is held.
    bool WentDown(Key key) const;
    // The same, and nobody else sees it any more.
    bool Take(Key key);

    // Of the device, in units of gravity. A desktop lies still.
    Vector3 acceleration{0, 0, -1};

    // "back", "space", "a": how scripts name a key. Anything else throws std::invalid_argument.
    static Key KeyNamed(std::string_view name);

private:
    struct Happenings {
        std::vector<PointerEvent> pointers;
        std::vector<Stroke> strokes;
    };
    void BeginFrame();

    Happenings current, next;
};

} // namespace Engine
