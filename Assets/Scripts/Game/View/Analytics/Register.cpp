#include "Game/View/Analytics/MoneyParamAnalytics.h"

namespace Game::View {

using Engine::Class;

void RegisterAnalytics() {
    Class::Register<MoneyParamAnalytics>();
}

} // namespace Game::View
