#include "Game/Data/Tables/Effects.h"

namespace Game::Data {

using Korvane::Helpers::TableReader;

std::optional<ParamEffect> ReadEffect(TableReader& table, size_t column, ParamId* param) {
    return table.Read(
        column, [&](std::string_view cell) { return ParamEffect::TryParse(param, cell); }, "a number");
}

static std::vector<ParamEffect> ReadColumns(TableReader& table, const std::vector<size_t>& columns) {
    std::vector<ParamEffect> effects;
    for (const size_t column : columns)
        if (ParamId* const param = ParamIds::TryGet(table.Title(column)))
            if (const auto effect = ReadEffect(table, column, param))
                effects.push_back(*effect);
    return effects;
}

std::vector<ParamEffect> ReadEffects(TableReader& table, std::string_view section) {
    return ReadColumns(table, table.Columns(section));
}

std::vector<ParamEffect> ReadEffects(TableReader& table, size_t firstColumn) {
    std::vector<size_t> columns;
    for (size_t column = firstColumn; !table.Title(column).empty(); column++)
        columns.push_back(column);
    return ReadColumns(table, columns);
}

} // namespace Game::Data
