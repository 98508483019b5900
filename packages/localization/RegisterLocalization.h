// Makes this library's classes known to files. Call it once for each program.
#pragma once

namespace Korvane::Localization {

void RegisterLocalization();

} // namespace Korvane::Localization
