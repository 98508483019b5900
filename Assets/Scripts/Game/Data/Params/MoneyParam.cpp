#include "Game/Data/Params/MoneyParam.h"

#include "Game/Data/Params/ParamsInfo.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Scope.h"

namespace Game::Data {

MoneyParam::MoneyParam(const ParamInfo& info, double amount) : id(info.id), amount(amount), info(&info) {}

std::string MoneyParam::Balance() const {
    return std::string(CurrencyName) + "/" + (id ? id->Name() : "");
}

std::string MoneyParam::Formatted() const {
    if (info)
        return info->FormatLabel(amount);
    return id ? Engine::Format("<style={0}> {1:N}", id->Name(), amount) : Engine::FormatNumber(amount, "N");
}

std::shared_ptr<Core::IMoney> MoneyParam::Multiply(double rate) const {
    const auto product = std::make_shared<MoneyParam>(*this);
    product->amount = Engine::RoundToEven(amount * rate);
    return product;
}

void MoneyParam::Inject(Engine::Scope& scope) {
    info = scope.Get<ParamsInfo>().TryGet(id);
}

void MoneyParam::Describe(Engine::Description<MoneyParam>& d) {
    d.Bases<IMoney>();
    d.Authored<&MoneyParam::id, &MoneyParam::amount>();
}

} // namespace Game::Data
