// Shows how much of one currency the player has.
#pragma once

#include "Core/Trade/IMoney.h"
#include "engine/scene/References.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Engine {
class Text;
}

namespace Core {

class TradeController;

class MoneyIndicator : public Engine::Component {
public:
    Engine::Event<double> OnAmountChanged;

    static void Describe(Engine::Description<MoneyIndicator>& d);

protected:
    void OnStart() override;

private:
    using Balance = Korvane::Helpers::ReactiveValue<double>;
    void Follow(const std::string& currency, const std::shared_ptr<Balance>& balance);
    void Show(double amount);

    Engine::Ref<Engine::Text> moneyText;
    std::shared_ptr<IMoney> money; // says which currency, and writes the amount
    TradeController* trade = nullptr;
};

} // namespace Core
