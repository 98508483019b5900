#include "Game/Data/Tables/TableReader.h"

#include "engine/runtime/Words.h"

#include <stdexcept>

namespace Game::Data {

using Engine::IsBlank;

TableReader::TableReader(const Engine::Asset& asset, const Table& table, size_t firstRow)
    : table(table), firstRow(firstRow), row(firstRow - 1), end(table.size()), log(asset) {
    while (end > firstRow && std::ranges::all_of(table[end - 1], IsBlank))
        --end;
}

bool TableReader::Next() {
    return ++row < end;
}

bool TableReader::NextContinues() {
    return row + 1 < end && IsBlank(Cell(row + 1, 0)) && Next();
}

std::string_view TableReader::Cell(size_t line, size_t column) const {
    return line < table.size() && column < table[line].size() ? std::string_view(table[line][column]) : "";
}

std::vector<size_t> TableReader::Columns(std::string_view section) const {
    std::vector<size_t> columns;
    if (table.empty())
        return columns;
    size_t column = size_t(std::ranges::find(table[0], section) - table[0].begin());
    while (column < table[0].size() && (Cell(0, column) == section || IsBlank(Cell(0, column))))
        columns.push_back(column++);
    return columns;
}

std::vector<ParamEffect> TableReader::Effects(std::string_view section) const {
    std::vector<ParamEffect> effects;
    for (const size_t column : Columns(section))
        if (const auto effect = ParamEffect::TryParse(ParamIds::TryGet(ParamName(column)), Cell(column)))
            effects.push_back(*effect);
    return effects;
}

void TableReader::Finish(bool hasUsedAny) const {
    if (!hasUsedAny && end != firstRow)
        throw std::runtime_error("The table has no row that can be used.");
}

void TableReader::Append(const std::string& message) {
    log.As(Engine::LogLevel::Warning).LogLine("{0} (row {1})", message, row + 1);
}

} // namespace Game::Data
