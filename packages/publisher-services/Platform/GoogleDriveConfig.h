// The publisher's switches for its games: a sheet on a server, with a row for each application.
#pragma once

#include "engine/runtime/Task.h"

#include <optional>
#include <string>
#include <vector>

namespace Korvane::Services::GoogleDriveConfig {

// The cells of this application's row as they stand there; none when the sheet has none or can't be had.
Engine::Task<std::optional<std::vector<std::string>>> Load(std::string url);

} // namespace Korvane::Services::GoogleDriveConfig
