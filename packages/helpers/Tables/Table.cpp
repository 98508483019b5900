#include "packages/helpers/Tables/Table.h"

#include "packages/helpers/Tables/Split.h"

#include <algorithm>

namespace Korvane::Helpers {

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    for (size_t end; (end = text.find(separator)) != std::string_view::npos; text.remove_prefix(end + 1))
        parts.push_back(text.substr(0, end));
    parts.push_back(text);
    return parts;
}

// Takes blanks and the carriage return off both ends; tabs are cells.
static std::string_view Trim(std::string_view line) {
    const size_t begin = std::min(line.find_first_not_of(" \r"), line.size());
    return line.substr(begin, line.find_last_not_of(" \r") + 1 - begin);
}

Table ReadTable(std::string_view text, char separator) {
    if (text.ends_with('\n'))
        text.remove_suffix(1);
    Table table;
    for (const std::string_view line : Split(text, '\n')) {
        const auto cells = Split(Trim(line), separator);
        table.emplace_back(cells.begin(), cells.end());
    }
    return table;
}

} // namespace Korvane::Helpers
