#include "Core/Random/Distributions.h"

#include "engine/runtime/Class.h"
#include "engine/runtime/Log.h"

namespace Core::Detail {

using Engine::Class;
using Engine::Log;

void ReportUnknownOutcome() {
    Log::Error("Not found probability");
}

void ReportNotNormalized(const std::type_info& outcome) {
    Log::Error("Total probability of all " + Class::NameOf(outcome) + "[] is not normalized");
}

void ReportPartialProbability(const std::type_info& outcome, int sampleSize) {
    Log::Error("Partial probability of " + Class::NameOf(outcome) + "[" + std::to_string(sampleSize) +
               "] is greater than 1");
}

} // namespace Core::Detail
