#include "Core/Trade/MoneyAds.h"
#include "Core/Trade/MoneyIndicator.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Core/Trade/TradeInfo.h"
#include "Core/Trade/TraderBehaviour.h"

namespace Core {

using Engine::Class;

void RegisterTrade() {
    Class::Register<TradeInfo, MoneySoft, MoneyHard, MoneyFree, MoneyComplex, MoneyAds, TraderAds, TraderBehaviour,
                    TradeButton, MoneyIndicator>();
}

} // namespace Core
