#include "Game/Data/Tables/Effects.h"

namespace Game::Data {

std::vector<ParamEffect> ReadEffects(Korvane::Helpers::TableReader& table, std::string_view section) {
    std::vector<ParamEffect> effects;
    for (const size_t column : table.Columns(section))
        if (ParamId* const param = ParamIds::TryGet(table.Title(column))) {
            const auto parse = [&](std::string_view cell) { return ParamEffect::TryParse(param, cell); };
            if (const auto effect = table.Read(column, parse, "a number"))
                effects.push_back(*effect);
        }
    return effects;
}

} // namespace Game::Data
