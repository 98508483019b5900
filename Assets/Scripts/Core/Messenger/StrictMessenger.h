// Holds each message until somebody takes it. Rewards travel this way, so that none is lost while nobody is ready.
#pragma once

#include "Core/Messenger/Handlers.h"
#include "Core/Messenger/IMessageSender.h"

#include <cstdint>
#include <map>

namespace Core {

// Answers whether it took the message.
template <class TMessage>
using MessageConsume = Engine::Callback<bool(const TMessage&)>;

template <class TMessage>
class IMessageConsumer {
public:
    virtual ~IMessageConsumer() = default;
    // Offers the handler all waiting messages at once, the oldest first.
    virtual void Listen(const MessageConsume<TMessage>& handler) = 0;
    virtual void Forget(const MessageConsume<TMessage>& handler) = 0;
};

template <class TMessage>
class StrictMessenger : public IMessageSender<TMessage>, public IMessageConsumer<TMessage> {
public:
    // Every handler gets the message, also after one has taken it.
    void Send(const TMessage& message) override {
        bool isConsumed = false;
        for (const auto& handler : handlers.Current())
            isConsumed |= handlers.Deliver(message, handler);
        if (!isConsumed)
            pending.emplace(++lastNumber, message);
    }

    void Listen(const MessageConsume<TMessage>& handler) override {
        handlers.Add(handler);
        // The handler may send and listen too: nothing is kept across its call but the message's number.
        for (auto waiting = pending.begin(); waiting != pending.end();) {
            const auto [number, message] = *waiting;
            if (handlers.Deliver(message, handler, "handling"))
                pending.erase(number);
            waiting = pending.upper_bound(number);
        }
    }

    void Forget(const MessageConsume<TMessage>& handler) override { handlers.Remove(handler); }

private:
    Handlers<MessageConsume<TMessage>> handlers;
    std::map<uint64_t, TMessage> pending;
    uint64_t lastNumber = 0;
};

} // namespace Core
