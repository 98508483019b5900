// A button costs nothing as long as this exists, whatever price its window writes on it meanwhile. That one is back
// afterwards.
#pragma once

#include "Core/Trade/IMoney.h"
#include "engine/runtime/Lifetime.h"

namespace Core {
class TradeButton;
}

namespace Game::UI::Tutorial {

class FreeOfCharge : public Engine::Trackable {
public:
    explicit FreeOfCharge(Core::TradeButton& button);
    FreeOfCharge(const FreeOfCharge&) = delete;
    ~FreeOfCharge();

private:
    void KeepFree();

    Engine::Ref<Core::TradeButton> button;
    std::shared_ptr<Core::IMoney> price;
};

} // namespace Game::UI::Tutorial
