#include "engine/runtime/Callback.h"

#include <stdexcept>

namespace Engine {

CancellationToken CallbackBase::LifetimeOf(const Trackable* target) {
    if (!target)
        throw std::invalid_argument("Nobody can't listen: a callback needs an object that it belongs to.");
    return target->Lifetime();
}

} // namespace Engine
