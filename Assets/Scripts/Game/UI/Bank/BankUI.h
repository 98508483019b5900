// Opens the bank's window when a reward has arrived. Switching it off closes the window and leaves the reward for
// later.
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/Component.h"

namespace Core {
class ModalsController;
}
namespace Game::Controller {
class BankController;
struct BankReward;
} // namespace Game::Controller

namespace Game::UI {

class BankModal;
class Stage;

class BankUI : public Engine::Component {
public:
    // It has decided to open the window, which isn't there yet.
    bool IsOpening() const { return !showing.IsDone(); }

    static void Describe(Engine::Description<BankUI>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void SetReward(const Controller::BankReward& reward);
    Engine::Task<> ShowModalAsync(Engine::CancellationToken);

    Engine::Ref<Controller::BankController> bank; // may end before the screens do
    Core::ModalsController* modals = nullptr;
    Stage* stage = nullptr;
    Engine::Ref<BankModal> bankModal;
    bool hadAny = false, wasVerified = false; // of the last reward
    Engine::CancellationSource opening{Lifetime()};
    Engine::Task<> showing;
};

} // namespace Game::UI
