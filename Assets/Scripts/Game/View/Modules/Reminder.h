// The base of what tells the player that something is missing for his guests. It doesn't say so again at once.
#pragma once

#include "engine/scene/Component.h"

#include <limits>
#include <memory>

namespace Core {
template <class TMessage>
class IMessageSender;
}
namespace Game::Data {
class GameMessage;
class RecoveryMessage;
} // namespace Game::Data

namespace Game::View {

class ModuleView;

class Reminder : public Engine::Component {
public:
    // "message": it gets an icon when it is sent; "mergeMessagesDuration": seconds of real time from one message to the
    // next, 30 unless given.
    static void Describe(Engine::Description<Reminder>& d);

protected:
    // Whether it has been silent for long enough.
    bool IsDue() const;
    void Send(const std::string& icon);
    // Whether the module isn't built although it could be.
    static bool IsMissing(const ModuleView& module);

private:
    std::shared_ptr<Data::RecoveryMessage> message;
    float mergeMessagesDuration = 30;
    Core::IMessageSender<Data::GameMessage>* gameMessenger = nullptr; // injected
    double lastMessageTime = std::numeric_limits<double>::lowest();
};

} // namespace Game::View
