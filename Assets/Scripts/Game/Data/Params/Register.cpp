#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Params/ParamsInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterParams() {
    Class::Register<MoneyParam, ParamsInfo>();
}

} // namespace Game::Data
