// Subscribe and replay: whoever begins to listen is told at once what is there already.
#pragma once

#include "engine/runtime/Event.h"

namespace Korvane::Helpers {

// Adds the listener, then calls it for every element of the sequence. Pairs and tuples become its arguments.
template <class... A, class Target, class Method, class Sequence>
void AddListener(Engine::Event<A...>& event, Target* target, Method method, const Sequence& sequence) {
    const auto listener = event.AddListener(target, method);
    for (const auto& element : sequence)
        if constexpr (sizeof...(A) == 1)
            listener(element);
        else
            std::apply(listener, element);
}

} // namespace Korvane::Helpers
