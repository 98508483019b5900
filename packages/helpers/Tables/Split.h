// Texts that are lists.
#pragma once

#include <string_view>
#include <vector>

namespace Korvane::Helpers {

// The parts between separators, empty ones too.
std::vector<std::string_view> Split(std::string_view text, char separator);

} // namespace Korvane::Helpers
