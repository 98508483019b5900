/*
 * Counts whole seconds from the start of a year: 1970 for the times that services use, 2010 for
 * the moments kept in the preferences.
 */
#include "packages/publisher-services/Platform/Moment.h"

#include "engine/device/Preferences.h"
#include "engine/runtime/DateTime.h"
#include "engine/runtime/Numbers.h"
#include "engine/runtime/Program.h"

namespace Korvane::Services {

using namespace Engine;

static int64_t SecondsSince(int year) {
    return (DateTime::UtcNow() - DateTime(year, 1, 1)).Ticks() / TimeSpan::TicksPerSecond;
}

int64_t UnixTime() {
    return SecondsSince(1970);
}

bool IsUnixTime(int64_t seconds) {
    // The upper bound is the last second that DateTime can hold, counted from 1970.
    return seconds > 0 && seconds < (DateTime::Max() - DateTime(1970, 1, 1)).Ticks() / TimeSpan::TicksPerSecond;
}

int64_t SecondsSinceFirstTime(const std::string& key) {
    auto& preferences = Program::Part<Preferences>();
    // Stored moments count from 2010, so another year here would shift those already saved. A
    // missing or unreadable one becomes 0 and is replaced by now.
    const int64_t now = SecondsSince(2010), first = ParseNumber<int64_t>(preferences.Text(key)).value_or(0);
    if (first > 0)
        return now - first;
    preferences.Set(key, std::to_string(now));
    return 0;
}

} // namespace Korvane::Services
