// Picks one outcome of a sample by their probabilities:
//
//     Randomizer<GiftInfo> gifts(info.gifts);
//     const GiftInfo* gift = gifts.Pick();
#pragma once

#include "Core/Random/Distributions.h"

#include "engine/runtime/Random.h"

#include <limits>

namespace Core {

template <class TOutcome, class TDistribution = ProbabilityDistribution<TOutcome>>
class Randomizer {
public:
    // Refers to the sample, which must live on.
    Randomizer(const std::vector<TOutcome>& sample, TDistribution distribution)
        : sample(&sample), distribution(std::move(distribution)) {}
    explicit Randomizer(const std::vector<TOutcome>& sample) : Randomizer(sample, TDistribution(sample)) {}

    // None only for an empty sample.
    const TOutcome* Pick() const {
        float draw = Engine::Random::Value();
        for (const TOutcome& outcome : *sample) {
            const float probability = distribution.GetProbability(outcome);
            if (draw < probability)
                return &outcome;
            draw -= probability;
        }
        Detail::ReportNotNormalized(typeid(TOutcome));
        return MostProbable();
    }

private:
    const TOutcome* MostProbable() const {
        const TOutcome* best = nullptr;
        float highest = std::numeric_limits<float>::lowest();
        for (const TOutcome& outcome : *sample)
            if (const float probability = distribution.GetProbability(outcome); probability > highest) {
                best = &outcome;
                highest = probability;
            }
        return best;
    }

    const std::vector<TOutcome>* sample;
    TDistribution distribution;
};

} // namespace Core
