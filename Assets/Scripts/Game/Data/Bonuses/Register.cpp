/*
 * Registers the bonus enum, the reward and the final kinds of bonuses.
 */
#include "Game/Data/Bonuses/BonusKinds.h"
#include "Game/Data/Bonuses/BonusRewardInfo.h"

namespace Game::Data {

using Engine::Class;

// EffectBonus, UnitsBonus and RateBonus are left out, as they serve only as bases. A new kind has
// to be added to this list.
void RegisterBonuses() {
    Class::Register<Bonuses, BonusRewardInfo, BankBonus, BuildDurationBonus, ConstructionPriceBonus, GiftIncomeBonus,
                    GuestExitExtraBonus, GuestExitIncomeBonus, IncomeBonus, MoneyBonus, NecessitiesGeneratorBonus,
                    NecessityGeneratorBonus, RemoveAdsBonus, ResearchSpeedBonus, StaffCapacityBonus, StaffPriceBonus,
                    StaffSpeedBonus, UpgradePriceBonus>();
}

} // namespace Game::Data
