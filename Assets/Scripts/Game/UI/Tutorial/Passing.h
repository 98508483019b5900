// What a lesson has put on the screen for a moment: it goes when the lesson goes on, however that happens.
#pragma once

#include "engine/runtime/Lifetime.h"

#include <stdexcept>
#include <string>

namespace Game::UI::Tutorial {

template <class T>
class Passing {
public:
    Passing() = default;
    // Throws with that sentence when there is nothing.
    explicit Passing(T* shown, const char* otherwise = "A window of the lessons can't be shown.") : shown(shown) {
        if (!shown)
            throw std::runtime_error(otherwise);
    }
    Passing(Passing&& other) noexcept : shown(std::exchange(other.shown, nullptr)) {}
    Passing& operator=(Passing&& other) noexcept {
        Dispose();
        shown = std::exchange(other.shown, nullptr);
        return *this;
    }
    ~Passing() { Dispose(); }

    T* operator->() const { return shown.Get(); }
    T& operator*() const { return *shown; }

    void Dispose() {
        if (T* const last = std::exchange(shown, nullptr).Get())
            last->Dispose();
    }

private:
    Engine::Ref<T> shown;
};

} // namespace Game::UI::Tutorial
