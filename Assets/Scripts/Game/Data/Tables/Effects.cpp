#include "Game/Data/Tables/Effects.h"

namespace Game::Data {

using Korvane::Helpers::TableReader;

static std::vector<ParamEffect> ReadColumns(TableReader& table, const std::vector<size_t>& columns) {
    std::vector<ParamEffect> effects;
    for (const size_t column : columns)
        if (ParamId* const param = ParamIds::TryGet(table.Title(column))) {
            const auto parse = [&](std::string_view cell) { return ParamEffect::TryParse(param, cell); };
            if (const auto effect = table.Read(column, parse, "a number"))
                effects.push_back(*effect);
        }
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
