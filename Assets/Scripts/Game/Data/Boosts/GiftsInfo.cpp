/*
 * Checks that the probabilities of the gifts add up to 1, and describes the authored fields.
 */
#include "Game/Data/Boosts/GiftsInfo.h"

#include "engine/runtime/Complaints.h"

#include <cmath>

namespace Game::Data {

void GiftsInfo::Check(Engine::Complaints& complaints) const {
    float sum = 0;
    for (const GiftInfo& gift : giftsInfo)
        sum += gift.Probability();
    // Float sums are rarely exact, so a small difference passes. An empty list makes 0 and is
    // reported.
    if (std::abs(sum - 1) > 1e-5f)
        complaints.Add("{0}: the probabilities of all gifts make {1}, not 1", Name(), sum);
}

void GiftInfo::Describe(Engine::Description<GiftInfo>& d) {
    d.Authored<&GiftInfo::probability, &GiftInfo::multiplier>();
}

void GiftsInfo::Describe(Engine::Description<GiftsInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&GiftsInfo::availabilityInterval, &GiftsInfo::giftsInfo>();
}

} // namespace Game::Data
