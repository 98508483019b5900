#include "Game/Controller/Params/ParamTrader.h"

#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Params/ParamInfo.h"
#include "engine/runtime/Class.h"

namespace Game::Controller {

std::string_view ParamTrader::Currency() const {
    return Data::MoneyParam::CurrencyName;
}

bool ParamTrader::CanPay(const Core::Money& price) {
    const IParam* const param = Identify(price);
    return param && param->Info()->range.Contains(*param - price->Amount());
}

void ParamTrader::Earn(const Core::Money& earning) {
    if (IParam* const param = Identify(earning))
        param->Set(param->Info()->range.Clamp(*param + earning->Amount()));
}

void ParamTrader::Pay(const Core::Money& price, const std::shared_ptr<Core::TradeReactionBuilder>& outcome) {
    const bool isPaid = CanPay(price);
    if (isPaid) {
        IParam& param = *Identify(price);
        param.Set(param - price->Amount());
    }
    outcome->SetResult(isPaid);
}

IParam* ParamTrader::Identify(const Core::Money& money) {
    const auto* const paramMoney = dynamic_cast<const Data::MoneyParam*>(money.get());
    IParam* const param = paramMoney && paramsContainer ? paramsContainer->TryGetParam(paramMoney->id) : nullptr;
    if (!param || !param->Info())
        return nullptr;
    if (trackableParams.insert(param).second)
        param->OnChanged.AddListener(this, &ParamTrader::OnParamChanged);
    return param;
}

void ParamTrader::Describe(Engine::Description<ParamTrader>& d) {
    d.Bases<Core::ITrader>();
    d.Injected(&ParamTrader::paramsContainer);
}

} // namespace Game::Controller
