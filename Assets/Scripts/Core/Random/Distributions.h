// How probable each outcome of a sample is: as the outcomes say themselves, all alike, or given for only some of them.
// Outcomes are the same when they compare equal; those that can't be compared, when they are the very same object.
#pragma once

#include "engine/runtime/Class.h"

#include <concepts>
#include <memory>
#include <string>
#include <typeinfo>
#include <utility>
#include <vector>

namespace Core {

// Something that carries its own probability.
class IProbable {
public:
    virtual ~IProbable() = default;
    virtual float Probability() const = 0;
};

namespace Detail {
// Each writes an error to the log.
void ReportUnknownOutcome();
void ReportNotNormalized(const std::type_info& outcome);
void ReportPartialProbability(const std::type_info& outcome, int sampleSize);

template <class TOutcome>
bool IsSame(const TOutcome& a, const TOutcome& b) {
    if constexpr (std::equality_comparable<TOutcome>)
        return a == b;
    else
        return std::addressof(a) == std::addressof(b);
}
} // namespace Detail

template <std::derived_from<IProbable> TOutcome>
class ProbabilityDistribution {
public:
    // Refers to the list, which must live on.
    explicit ProbabilityDistribution(const std::vector<TOutcome>& probabilities) : probabilities(&probabilities) {}

    float GetProbability(const TOutcome& outcome) const {
        for (const TOutcome& known : *probabilities)
            if (Detail::IsSame(known, outcome))
                return known.Probability();
        Detail::ReportUnknownOutcome();
        return 0;
    }

private:
    const std::vector<TOutcome>* probabilities;
};

template <class TOutcome>
class UniformDistribution {
public:
    explicit UniformDistribution(int sampleSize) : sampleSize(sampleSize) {}

    float GetProbability(const TOutcome&) const { return 1 / float(sampleSize); }

private:
    int sampleSize;
};

// Names the probabilities of some outcomes only; ToDistribution completes it.
template <class TOutcome>
class SimplePartialDistribution {
public:
    struct Density {
        TOutcome outcome{};
        float probability = 0;

        static void Describe(Engine::Description<Density>& d) {
            d.template Authored<&Density::outcome, &Density::probability>();
        }
    };
    std::vector<Density> density;

    bool TryGetProbability(const TOutcome& outcome, float& probability) const {
        for (const Density& known : density)
            if (Detail::IsSame(known.outcome, outcome)) {
                probability = known.probability;
                return true;
            }
        probability = 0;
        return false;
    }

    static void Describe(Engine::Description<SimplePartialDistribution>& d) {
        d.template Authored<&SimplePartialDistribution::density>();
    }
};

// A partial distribution whose remaining probability is spread evenly over the outcomes that it doesn't name.
template <class TOutcome, class TPartial>
class PartialDistributionRefill {
public:
    PartialDistributionRefill(TPartial partial, const std::vector<TOutcome>& sample, int sampleSize)
        : partialDistribution(std::move(partial)) {
        float sum = 0;
        int count = 0;
        for (const TOutcome& outcome : sample)
            if (float probability; partialDistribution.TryGetProbability(outcome, probability)) {
                sum += probability;
                ++count;
            }
        if (sum > 1)
            Detail::ReportPartialProbability(typeid(TOutcome), sampleSize);
        else if (sampleSize > count)
            undistributedOutcomeProbability = (1 - sum) / float(sampleSize - count);
    }

    float GetProbability(const TOutcome& outcome) const {
        float probability;
        return partialDistribution.TryGetProbability(outcome, probability) ? probability
                                                                           : undistributedOutcomeProbability;
    }

private:
    TPartial partialDistribution;
    float undistributedOutcomeProbability = 0;
};

template <class TOutcome, class TPartial>
auto ToDistribution(TPartial partial, const std::vector<TOutcome>& sample, int sampleSize) {
    return PartialDistributionRefill<TOutcome, TPartial>(std::move(partial), sample, sampleSize);
}
template <class TOutcome, class TPartial>
auto ToDistribution(TPartial partial, const std::vector<TOutcome>& sample) {
    return ToDistribution(std::move(partial), sample, int(sample.size()));
}

} // namespace Core
