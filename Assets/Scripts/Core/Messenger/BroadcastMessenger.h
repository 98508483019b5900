// Delivers each message to everybody who listens at that moment, and keeps nothing.
#pragma once

#include "Core/Messenger/Handlers.h"
#include "Core/Messenger/IMessageSender.h"

namespace Core {

template <class TMessage>
using MessageReceive = Engine::Callback<void(const TMessage&)>;

template <class TMessage>
class IMessageReceiver {
public:
    virtual ~IMessageReceiver() = default;
    virtual void Listen(const MessageReceive<TMessage>& handler) = 0;
    virtual void Forget(const MessageReceive<TMessage>& handler) = 0;
};

template <class TMessage>
class BroadcastMessenger : public IMessageSender<TMessage>, public IMessageReceiver<TMessage> {
public:
    void Send(const TMessage& message) override {
        for (const auto& handler : handlers.Current())
            handlers.Deliver(message, handler);
    }

    void Listen(const MessageReceive<TMessage>& handler) override {
        if (handler)
            handlers.Add(handler);
    }
    void Forget(const MessageReceive<TMessage>& handler) override { handlers.Remove(handler); }

private:
    Handlers<MessageReceive<TMessage>> handlers;
};

} // namespace Core
