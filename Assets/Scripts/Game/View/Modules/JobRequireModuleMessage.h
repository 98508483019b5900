// Reminds the player of a module that isn't built yet, when a job of the day begins that would need it.
#pragma once

#include "engine/scene/Component.h"

#include <limits>
#include <memory>

namespace Core {
template <class TMessage>
class IMessageSender;
}
namespace Game::Controller {
class JobController;
class ScheduleController;
} // namespace Game::Controller
namespace Game::Data {
class GameMessage;
class JobId;
class RecoveryMessage;
} // namespace Game::Data

namespace Game::View {

class ModuleView;

class JobRequireModuleMessage final : public Engine::Component {
public:
    // "job"; "message": it gets the module's icon; "mergeMessagesDuration": seconds of real time from one message to
    // the next, 30 unless given.
    static void Describe(Engine::Description<JobRequireModuleMessage>& d);

protected:
    void OnStart() override;

private:
    void Check(Controller::JobController* started);
    void CancelCheck(bool owned);

    Data::JobId* job = nullptr;
    std::shared_ptr<Data::RecoveryMessage> message;
    float mergeMessagesDuration = 30;
    Controller::ScheduleController* schedule = nullptr;               // injected
    Core::IMessageSender<Data::GameMessage>* gameMessenger = nullptr; // injected

    ModuleView* moduleView = nullptr; // on the same object
    double lastMessageTime = std::numeric_limits<double>::lowest();
};

} // namespace Game::View
