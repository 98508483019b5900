// The analytics networks that events and user properties can be sent to, and what is sent.
#pragma once

#include "engine/runtime/Json.h"
#include "engine/runtime/OrderedMap.h"

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

namespace Korvane::Services {

enum class AnalyticsNetwork {
    Amplitude,
    AppsFlyer,
    Facebook,
    Kochava,
    EngineAnalytics,
    Korvane,
    Tenjin,
    Dummy,
    Firebase,
    AppMetrica,
    KorvaneMetrics,
    Adjust
};

// Networks tell whole numbers from others, so the kind of a value matters.
using AnalyticsValue = std::variant<std::string, int32_t, int64_t, float, double, bool, std::vector<std::string>>;
using AnalyticsProperties = Engine::OrderedMap<std::string, AnalyticsValue>;

Engine::Json AsJson(const AnalyticsValue& value);
Engine::Json AsJson(const AnalyticsProperties& properties);
std::string AsText(const AnalyticsValue& value);

} // namespace Korvane::Services
