#include "engine/device/Input.h"

#include "engine/runtime/FrameLoop.h"

#include <algorithm>
#include <stdexcept>

namespace Engine {

Input::Input() {
    FrameLoop::Current().On(Phase::Input).AddListener(this, &Input::BeginFrame);
}

void Input::BeginFrame() {
    std::swap(current, next);
    next.pointers.clear();
    next.strokes.clear();
}

bool Input::WentDown(Key key) const {
    return std::ranges::find(current.strokes, key, &Stroke::key) != current.strokes.end();
}

bool Input::Take(Key key) {
    return std::erase_if(current.strokes, [key](const Stroke& stroke) { return stroke.key == key; }) > 0;
}

Key Input::KeyNamed(std::string_view name) {
    constexpr std::pair<std::string_view, Key> Names[] = {
        {"back", Key::Back},           {"space", Key::Space},   {"enter", Key::Enter},
        {"backspace", Key::Backspace}, {"delete", Key::Delete}, {"left", Key::Left},
        {"right", Key::Right},         {"home", Key::Home},     {"end", Key::End}};
    for (const auto& [known, key] : Names)
        if (known == name)
            return key;
    if (name.size() == 1 && name[0] > ' ' && name[0] < 127)
        return Key(name[0]);
    throw std::invalid_argument("There is no key '" + std::string(name) + "'.");
}

} // namespace Engine
