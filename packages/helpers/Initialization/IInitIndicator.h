// Whoever needs time to become ready says so with this.
#pragma once

#include "engine/runtime/Event.h"

namespace Korvane::Helpers {

class IInitIndicator {
public:
    virtual ~IInitIndicator() = default;
    virtual bool IsInitialized() const = 0;
    virtual Engine::Event<bool>& OnInitialized() = 0;
};

} // namespace Korvane::Helpers
