// Gives the player the gems of earlier days' errands that he hadn't collected, and tells him.
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/References.h"

namespace Core {
class ModalsController;
template <class TMessage>
class IMessageSender;
} // namespace Core
namespace Game::Controller {
class QuestsController;
}
namespace Game::Data {
class GameMessage;
class IncomeMessage;
} // namespace Game::Data

namespace Game::UI {

class BankUI;
class RewardUIEffects;
class Stage;

class OwedGemsUI final : public Engine::Component {
public:
    static void Describe(Engine::Description<OwedGemsUI>& d);

protected:
    void OnStart() override;

private:
    Engine::Task<> PayAsync(Engine::CancellationToken);
    bool IsSeen() const;

    std::shared_ptr<Data::IncomeMessage> message;
    // Injected.
    Controller::QuestsController* quests = nullptr;
    Core::ModalsController* modals = nullptr;
    Stage* stage = nullptr;
    BankUI* bankUI = nullptr;
    RewardUIEffects* effects = nullptr;
    Core::IMessageSender<Data::GameMessage>* messenger = nullptr;

    Engine::CancellationSource paying{Lifetime()};
};

} // namespace Game::UI
