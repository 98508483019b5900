#include "Core/RegisterCore.h"

#include "Core/Arithmetics/Sequences.h"
#include "Core/Time/TimeInfo.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeInfo.h"
#include "Core/Trade/TraderBehaviour.h"
#include "Core/UI/RegisterUI.h"

namespace Core {

void RegisterCore() {
    RegisterSequences();
    RegisterUI();
    Engine::Class::Register<TimeInfo, TradeInfo, MoneySoft, MoneyHard, MoneyFree, MoneyComplex, TraderBehaviour>();
}

} // namespace Core
