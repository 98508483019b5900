// The gifts that proud relatives leave in a location now and then.
#pragma once

#include "Core/Random/Distributions.h"
#include "engine/runtime/Asset.h"
#include "engine/runtime/DateTime.h"
#include "packages/helpers/Ranges/Ranges.h"

namespace Game::Data {

class GiftInfo final : public Core::IProbable {
public:
    float Probability() const override { return probability; }
    // How many hours of income it is worth.
    const Korvane::Helpers::FloatRange& Multiplier() const { return multiplier; }

    static void Describe(Engine::Description<GiftInfo>& d);

private:
    float probability = 0;
    Korvane::Helpers::FloatRange multiplier;
};

class GiftsInfo final : public Engine::Asset {
public:
    // The time from one gift to the next.
    Engine::TimeSpan AvailabilityInterval() const { return Engine::TimeSpan::FromSeconds(availabilityInterval); }
    const std::vector<GiftInfo>& GiftInfos() const { return giftsInfo; }

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<GiftsInfo>& d);

private:
    uint16_t availabilityInterval = 60;
    std::vector<GiftInfo> giftsInfo;
};

} // namespace Game::Data
