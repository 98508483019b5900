// Which advertisements the player no longer sees.
#pragma once

#include "packages/helpers/Reactive/ReactiveValue.h"
#include "packages/persistence/Slot.h"

namespace Core {

class AdsSlot final : public Korvane::Persistence::Slot, public Korvane::Persistence::IResettable {
public:
    Korvane::Helpers::ReactiveValue<bool> bypassRewarded; // rewarded videos count as watched
    Korvane::Helpers::ReactiveValue<bool> bypassInterstitial;

    void Reset(Korvane::Persistence::DataPriority priority) override;

    static void Describe(Engine::Description<AdsSlot>& d);
};

} // namespace Core
