#include "Game/View/Analytics/MoneyParamAnalytics.h"

#include "Core/Analytics/AnalyticsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"

namespace Game::View {

void MoneyParamAnalytics::OnStart() {
    auto* const money = location->Params().TryGetParam(Data::ParamIds::MoneySoft());
    if (!money)
        return;
    before = *money;
    money->OnChanged.AddListener(this, &MoneyParamAnalytics::OnMoney);
}

void MoneyParamAnalytics::OnMoney(double now) {
    const double spent = std::exchange(before, now) - now;
    if (spent > 0)
        analytics->Add(
            analytics->Info().GetPropMoneySpend(location->Id().Name() + "_" + Data::ParamIds::MoneySoft()->Name()),
            spent);
}

void MoneyParamAnalytics::Describe(Engine::Description<MoneyParamAnalytics>& d) {
    d.Bases<Component>();
    d.Injected(&MoneyParamAnalytics::analytics, &MoneyParamAnalytics::location);
}

} // namespace Game::View
