// Pays and earns money that is a parameter of the shown location: its soft money, for example.
#pragma once

#include "Core/Trade/ITrader.h"
#include "engine/runtime/Event.h"

#include <set>

namespace Engine {
template <class T>
class Description;
}

namespace Game::Controller {

class IParam;
class IParamsContainer;

class ParamTrader final : public Engine::Trackable, public Core::ITrader {
public:
    std::string_view Currency() const override;
    // Follows the parameters that were asked for.
    Engine::EventBase* OnChanged() override { return &onChanged; }
    bool CanPay(const Core::Money& price) override;
    void Earn(const Core::Money& earning) override;
    void Pay(const Core::Money& price, const std::shared_ptr<Core::TradeReactionBuilder>& outcome) override;

    static void Describe(Engine::Description<ParamTrader>& d);

private:
    // None when it is other money, or of a parameter that the location doesn't have.
    IParam* Identify(const Core::Money& money);
    void OnParamChanged() { onChanged(); }

    IParamsContainer* paramsContainer = nullptr; // injected
    std::set<const IParam*> trackableParams;
    Engine::Event<> onChanged;
};

} // namespace Game::Controller
