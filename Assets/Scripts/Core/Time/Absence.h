// A time that the player spent away.
#pragma once

#include "engine/runtime/DateTime.h"

namespace Core {

struct Absence {
    Engine::DateTime begin;
    Engine::TimeSpan duration;          // what counts of it
    Engine::TimeSpan durationUnclamped; // what it really was
    bool isVerified = false;            // measured by the time server's clock, not by the device's

    Engine::DateTime End() const { return begin + duration; }
    bool IsAny() const { return duration > Engine::TimeSpan(); }
    std::string ToString() const;
    bool operator==(const Absence&) const = default;
};

} // namespace Core
