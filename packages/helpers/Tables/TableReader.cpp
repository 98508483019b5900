#include "packages/helpers/Tables/TableReader.h"

#include "engine/runtime/Asset.h"
#include "engine/runtime/Numbers.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace Korvane::Helpers {

using Engine::IsBlank;

// A page that is no table at all has more mistakes than anybody reads.
static constexpr size_t MostComplaints = 20;
// The title of columns that are for people.
static constexpr std::string_view Note = "note";

TableReader::TableReader(const Engine::Asset& asset, std::string source, Table table)
    : source(std::move(source)), table(std::move(table)), end(this->table.size()), isUsed(end), log(asset) {
    while (end > 0 && std::ranges::all_of(this->table[end - 1], IsBlank))
        --end;
}

TableReader::~TableReader() {
    for (size_t i = 0; i < std::min(complaints.size(), MostComplaints); i++)
        log.As(Engine::LogLevel::Warning).LogLine("{0}", complaints[i]);
    if (complaints.size() > MostComplaints)
        log.LogLine("and more");
}

bool TableReader::Next() {
    if (row < titleRows) {
        const auto hasTitles = [](const auto& cells) { return !std::all_of(cells.begin() + 1, cells.end(), IsBlank); };
        if (end < titleRows || std::none_of(table.begin(), table.begin() + long(titleRows), hasTitles))
            throw std::runtime_error("The table has no titles.");
        row = titleRows;
    } else
        ++row;
    if (row < end)
        return isUsed[row] = true;
    if (end > titleRows && !std::ranges::count(isUsed, true))
        throw std::runtime_error("The table has no row that can be used.");
    return false;
}

bool TableReader::NextContinues() {
    if (row + 1 >= end || !IsBlank(CellAt(row + 1, 0)))
        return false;
    ++row;
    isUsed[row] = isUsed[row - 1];
    return true;
}

std::string_view TableReader::CellAt(size_t line, size_t column) const {
    return line < table.size() && column < table[line].size() ? std::string_view(table[line][column]) : "";
}

std::string_view TableReader::Cell(size_t column) {
    if (column >= isRead.size())
        isRead.resize(column + 1);
    isRead[column] = true;
    return CellAt(row, column);
}

template <class T>
T TableReader::Amount(size_t column, T otherwise, std::string_view kind) {
    const auto parse = [](std::string_view cell) {
        const std::optional<T> number = Engine::ParseNumberOrPercent<T>(cell);
        return number && std::isfinite(double(*number)) ? number : std::nullopt;
    };
    const T amount = Read(column, parse, kind).value_or(otherwise);
    if (amount >= 0)
        return amount;
    Complain(column, "{0} is below 0", amount);
    return otherwise;
}

int TableReader::Int(size_t column, int otherwise) {
    return Amount(column, otherwise, "a whole number");
}
float TableReader::Float(size_t column, float otherwise) {
    return Amount(column, otherwise, "a number");
}
double TableReader::Double(size_t column, double otherwise) {
    return Amount(column, otherwise, "a number");
}

const TableReader::Section& TableReader::Find(std::string_view section) {
    const auto known = std::ranges::find(sections, section, &Section::name);
    if (known != sections.end())
        return *known;
    const std::vector<std::string>& titles = table[0];
    const auto begin = std::ranges::find(titles, section);
    const auto isOther = [&](const std::string& title) { return title != section && !IsBlank(title); };
    // The last title reaches as far as the rows do.
    const auto next = std::find_if(begin, titles.end(), isOther);
    const size_t last = begin == titles.end() || next != titles.end() ? size_t(next - titles.begin()) : SIZE_MAX;
    return sections.emplace_back(std::string(section), size_t(begin - titles.begin()), last);
}

std::vector<size_t> TableReader::Columns(std::string_view section) {
    const Section& found = Find(section);
    std::vector<size_t> columns;
    for (size_t i = found.begin; i < std::min(found.end, table[row].size()); i++)
        if (!IsBlank(table[row][i]))
            columns.push_back(i);
    return columns;
}

void TableReader::Finish() {
    // They come first: a column that is missing may be what is wrong with all rows.
    const std::vector<std::string> ofRows = std::exchange(complaints, {});
    for (size_t line = titleRows; line < end; line++)
        for (size_t column = 0; isUsed[line] && column < table[line].size(); column++) {
            if (column < isRead.size() && isRead[column])
                continue;
            if (IsBlank(table[line][column]) || CellAt(0, column) == Note)
                continue;
            Cell(column);
            Report(IsBlank(Title(column)) ? line : titleRows - 1, column, "Nothing reads this column");
        }
    complaints.insert(complaints.end(), ofRows.begin(), ofRows.end());
}

std::string TableReader::Place(size_t line, size_t column) const {
    if (line >= end)
        return source;
    const std::string place = Engine::Format("{0}, row {1}", source, line + 1);
    if (column == AllColumns)
        return place;
    std::string title(Title(column));
    if (titleRows > 1) {
        size_t section = column;
        while (section > 0 && !IsBlank(title) && IsBlank(CellAt(0, section)))
            --section;
        title = std::string(CellAt(0, section)) + (IsBlank(title) ? "" : " ") + title;
    }
    return Engine::Format("{0}, column {1} ({2})", place, column + 1, title);
}

void TableReader::Report(size_t line, size_t column, const std::string& problem) {
    if (complaints.size() <= MostComplaints)
        complaints.push_back(Place(line, column) + ": " + problem);
}

} // namespace Korvane::Helpers
