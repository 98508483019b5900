// The window in which the player buys time with more income. It goes when a manager makes it needless.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class CanvasModal;
class TimeController;
class TradeButton;
} // namespace Core
namespace Engine {
class TimeSpan;
}
namespace Game::Controller {
class IncomeMultiplierController;
}
namespace Game::Data {
class IncomeMultiplierInfo;
}

namespace Game::UI {

class IncomeMultiplierModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<IncomeMultiplierModal>& d);

protected:
    void OnStart() override;

private:
    void UpdateRoom(Engine::TimeSpan remaining);

    Engine::Ref<Core::TradeButton> addTimeButton;
    Core::CanvasModal* modal = nullptr;
    Controller::IncomeMultiplierController* incomeMultiplier = nullptr;
    const Data::IncomeMultiplierInfo* info = nullptr;
    Core::TimeController* time = nullptr;
};

} // namespace Game::UI
