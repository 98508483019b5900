// Effects in the cells of a table.
#pragma once

#include "Game/Data/Params/ParamEffect.h"
#include "packages/helpers/Tables/TableReader.h"

namespace Game::Data {

// None where the cell holds none.
std::optional<ParamEffect> ReadEffect(Korvane::Helpers::TableReader& table, size_t column, ParamId* param);
// The effects of a section in this row. Each column is titled with the parameter that it changes.
std::vector<ParamEffect> ReadEffects(Korvane::Helpers::TableReader& table, std::string_view section);
// The same for a table without sections: of the titled columns from that one on.
std::vector<ParamEffect> ReadEffects(Korvane::Helpers::TableReader& table, size_t firstColumn);

} // namespace Game::Data
