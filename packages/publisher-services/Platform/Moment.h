// Times as services count them: in whole seconds.
#pragma once

#include <cstdint>
#include <string>

namespace Korvane::Services {

inline constexpr int64_t SecondsPerDay = 24 * 60 * 60;

// Since 1970.
int64_t UnixTime();
// Whether that many seconds since then can be a time that somebody means.
bool IsUnixTime(int64_t seconds);

// How long ago this was first asked with that key of the preferences, which keeps the moment; 0 the first time.
int64_t SecondsSinceFirstTime(const std::string& key);

} // namespace Korvane::Services
