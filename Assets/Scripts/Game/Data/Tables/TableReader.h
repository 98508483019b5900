// Walks the rows of a configuration table, reads their cells, and gathers what is wrong with them in one log entry.
//
//     TableReader reader(*this, table, 1);
//     while (reader.Next()) {
//         LocationId* const location = reader.Id<LocationIds>(0);
//         if (!location) {
//             reader.Reject("Unknown location {0}", reader.Cell(0));
//             continue;
//         }
//         ...
//     }
//     reader.Finish(!newRows.empty());
//     rows.swap(newRows);
//
// Tables with effects have two header rows: the first names sections, each reaching to the next title, the second the
// parameters that the columns of a section change.
#pragma once

#include "Core/Utils/BatchLog.h"
#include "Core/Utils/To.h"
#include "Game/Data/Params/ParamEffect.h"
#include "packages/helpers/Tables/Table.h"

namespace Game::Data {

class TableReader {
public:
    using Table = Korvane::Helpers::Table;

    // Blank rows at the end of the table don't count.
    TableReader(const Engine::Asset& asset, const Table& table, size_t firstRow);

    // Goes on to the next row; false behind the last one.
    bool Next();
    // Goes on if the next row continues the last one: its first cell is blank.
    bool NextContinues();

    // Empty where the row is too short.
    std::string_view Cell(size_t column) const { return Cell(row, column); }
    // None when nothing has that name.
    template <class TIds>
    auto* Id(size_t column) const {
        return TIds::TryGet(Cell(column));
    }
    int Int(size_t column, int otherwise = 0) const { return Core::To::Int(Cell(column)).value_or(otherwise); }
    float Float(size_t column, float otherwise = 0) const { return Core::To::Float(Cell(column)).value_or(otherwise); }
    double Double(size_t column, double otherwise = 0) const {
        return Core::To::Double(Cell(column)).value_or(otherwise);
    }

    // The columns of a section; none when the table has no such section.
    std::vector<size_t> Columns(std::string_view section) const;
    std::string_view ParamName(size_t column) const { return Cell(1, column); }
    // The effects of a section in this row. Cells that hold no number and unknown parameters give none.
    std::vector<ParamEffect> Effects(std::string_view section) const;

    // Says what is wrong with this row.
    template <class... T>
    void Reject(std::string_view reason, const T&... arguments) {
        Append(Engine::Format(reason, arguments...));
    }
    // Call it before the new rows take the place of the old ones. Throws std::runtime_error when the table has rows but
    // none could be used, or not even its header is whole.
    void Finish(bool hasUsedAny) const;

private:
    std::string_view Cell(size_t line, size_t column) const;
    void Append(const std::string& message);

    const Table& table;
    size_t firstRow, row, end;
    Core::BatchLog log;
};

} // namespace Game::Data
