#include "Core/Ads/AdsSlot.h"

namespace Core {

void AdsSlot::Reset(Korvane::Persistence::DataPriority priority) {
    if (priority < Korvane::Persistence::DataPriority::User)
        return;
    bypassRewarded.Set(false);
    bypassInterstitial.Set(false);
}

void AdsSlot::Describe(Engine::Description<AdsSlot>& d) {
    d.Bases<Slot>();
    d.Saved("BypassRewarded", &AdsSlot::bypassRewarded);
    d.Saved("BypassInterstitial", &AdsSlot::bypassInterstitial);
}

} // namespace Core
