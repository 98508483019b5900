// Whoever sends a message needn't know who acts on it.
#pragma once

namespace Core {

template <class TMessage>
class IMessageSender {
public:
    virtual ~IMessageSender() = default;
    virtual void Send(const TMessage& message) = 0;
};

} // namespace Core
