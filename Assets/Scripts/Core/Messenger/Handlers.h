// The handlers that listen to a messenger, each once, in the order in which they came.
#pragma once

#include "engine/runtime/Callback.h"

#include <algorithm>
#include <exception>
#include <typeinfo>
#include <vector>

namespace Core {

void LogHandlerFailure(const std::exception& failure, const char* doing, const std::type_info& message);

template <class Handler>
class Handlers {
public:
    void Add(const Handler& handler) {
        if (std::ranges::find(handlers, handler) == handlers.end())
            handlers.push_back(handler);
    }
    void Remove(const Handler& handler) { std::erase(handlers, handler); }

    // Those of this moment, whatever they add or remove while they are called. The dead are dropped.
    std::vector<Handler> Current() {
        std::erase_if(handlers, [](const Handler& handler) { return !handler; });
        return handlers;
    }

    // Gives the handler's answer. A failure is logged and counts as none.
    template <class TMessage>
    static auto Deliver(const TMessage& message, const Handler& handler, const char* doing = "delivering") {
        try {
            return handler(message);
        } catch (const std::exception& failure) {
            if constexpr (requires { *message; })
                LogHandlerFailure(failure, doing, typeid(*message));
            else
                LogHandlerFailure(failure, doing, typeid(message));
            return decltype(handler(message))();
        }
    }

private:
    std::vector<Handler> handlers;
};

} // namespace Core
