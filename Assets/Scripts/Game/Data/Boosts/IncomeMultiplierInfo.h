// More income for a while, which the player buys in slices.
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/runtime/DateTime.h"

namespace Game::Data {

class IncomeMultiplierInfo final : public Engine::Asset {
public:
    // The most time that can be held at once, and one slice of it.
    Engine::TimeSpan DurationBase() const { return Engine::TimeSpan::FromSeconds(durationBase); }
    Engine::TimeSpan DurationPart() const {
        return Engine::TimeSpan::FromSeconds(double(float(durationBase) / float(durationPartsCount)));
    }
    int DurationPartsCount() const { return durationPartsCount; }
    // So many times the income comes on top of it.
    float Multiplier() const { return multiplier; }

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<IncomeMultiplierInfo>& d);

private:
    int durationBase = 3600; // seconds
    int durationPartsCount = 5;
    float multiplier = 2;
};

} // namespace Game::Data
