// A table as rows of text cells, read from TSV or CSV text.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Korvane::Helpers {

using Table = std::vector<std::vector<std::string>>;

// One row a line, one cell between two separators. There is no quoting. Each row has at least one cell, and no more
// than its line.
Table ReadTable(std::string_view text, char separator);

} // namespace Korvane::Helpers
