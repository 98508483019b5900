// Counts what the player does and tells the publisher's services of it.
//
// Numbers are kept in the save under their names, so quests can go by them too, and each change is passed on.
#pragma once

#include "packages/publisher-services/AnalyticsNetwork.h"

namespace Core {

class IAnalyticsController {
public:
    using Value = Korvane::Services::AnalyticsValue;
    // What an event tells besides its name. Of two with one name the later counts.
    using Arguments = std::vector<std::pair<std::string, Value>>;

    virtual ~IAnalyticsController() = default;

    virtual void LogEvent(const std::string& eventName, const Arguments& arguments) = 0;
    // What the next paid advertisements were shown for.
    virtual void SetImpressionEventData(const Arguments& arguments) = 0;
    // Something about the player that isn't kept.
    virtual void SetUntracked(const std::string& propertyName, const Value& value) = 0;

    // 0 for a number that was never written.
    virtual double Get(const std::string& propertyName) const = 0;
    // Only when it was never written.
    virtual void SetDefault(const std::string& propertyName, double value) = 0;
    virtual void Set(const std::string& propertyName, double value) = 0;
    // These give the new number.
    virtual double Add(const std::string& propertyName, double value) = 0;
    double Inc(const std::string& propertyName) { return Add(propertyName, 1); }
    double Dec(const std::string& propertyName) { return Add(propertyName, -1); }
};

} // namespace Core
