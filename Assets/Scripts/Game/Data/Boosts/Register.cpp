/*
 * Makes the two kinds of boost info known to the engine's classes.
 */
#include "Game/Data/Boosts/GiftsInfo.h"
#include "Game/Data/Boosts/IncomeMultiplierInfo.h"

namespace Game::Data {

using Engine::Class;

void RegisterBoosts() {
    Class::Register<GiftsInfo, IncomeMultiplierInfo>();
}

} // namespace Game::Data
