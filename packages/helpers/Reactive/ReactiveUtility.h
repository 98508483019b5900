// Listening to whatever changes inside an object.
#pragma once

#include "engine/runtime/Class.h"
#include "engine/runtime/Event.h"

namespace Korvane::Helpers {

// Adds the reaction to every observable field that the object describes, or removes it from them. The reaction takes no
// arguments. One level deep: what a field holds tells of its own changes.
template <class T, class Target, class Method>
void ListenAllReactiveFields(T& container, Target* target, Method reaction, bool listen) {
    const Engine::Whole whole = Engine::Whole::Of(container);
    for (const Engine::Field& field : whole.type.Fields())
        if (auto* const onChanged = field.Get<Engine::EventBase>(whole.object)) {
            if (listen)
                onChanged->AddBaseListener(target, reaction);
            else
                onChanged->RemoveBaseListener(target, reaction);
        }
}

} // namespace Korvane::Helpers
