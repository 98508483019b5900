// Walks the rows of a table, reads their cells, and gathers what is wrong with them in one log entry, which names file,
// row and column. Wrong rows are left out and wrong cells count as blank; the others stay in force.
//
//     while (table.Next()) {
//         LocationId* const location = table.Id<LocationIds>(0);
//         if (!location) {
//             table.Reject(0, "Unknown location {0}", table.Cell(0));
//             continue;
//         }
//         ...table.Int(1)...
//     }
//     rows.swap(newRows);
//
// What no reader asks for is a mistake too: a misspelt title would otherwise cost a whole column without a word. Only
// columns titled "note" are for people.
#pragma once

#include "engine/runtime/Words.h"
#include "packages/helpers/Tables/Table.h"
#include "packages/helpers/Utils/BatchLog.h"

#include <optional>

namespace Korvane::Helpers {

class TableReader {
public:
    // The source says where the table comes from: a file or an address.
    TableReader(const Engine::Asset& asset, std::string source, Table table);
    ~TableReader(); // writes the log entry

    // Tables begin with one row of titles. Others say so before they go to their first row. With two of them the first
    // one names sections, each reaching to the next title, and the second one the columns of a section.
    void SetTitleRows(size_t count) { titleRows = count; }

    // Goes on to the next row; false behind the last one. Blank rows at the end don't count. Throws std::runtime_error
    // when the table has no titles, or rows of which none could be used: then it is no such table at all.
    bool Next();
    // Goes on if the next row continues the last one: its first cell is blank.
    bool NextContinues();

    // Empty where the row is too short.
    std::string_view Cell(size_t column);
    // None when nothing has that name.
    template <class TIds>
    auto* Id(size_t column) {
        return TIds::TryGet(Cell(column));
    }
    // What `parse` makes of the cell. None where it is blank and where it isn't `kind`, which is a mistake.
    template <class TParse>
    auto Read(size_t column, const TParse& parse, std::string_view kind) -> decltype(parse(std::string_view())) {
        const std::string_view cell = Cell(column);
        auto value = parse(cell);
        if (!value && !Engine::IsBlank(cell))
            Complain(column, "'{0}' isn't {1}", cell, kind);
        return value;
    }
    // Amounts, which are never below 0; "15%" is 15 / 100. Blank cells mean the other value.
    int Int(size_t column, int otherwise = 0);
    float Float(size_t column, float otherwise = 0);
    double Double(size_t column, double otherwise = 0);

    // The title of a column within its section; of a table with one row of titles just the title.
    std::string_view Title(size_t column) const { return CellAt(titleRows - 1, column); }
    // The columns of a section in which this row holds something.
    std::vector<size_t> Columns(std::string_view section);

    // Says what is wrong with a cell, with the whole row, or behind the last row with the table.
    template <class... T>
    void Complain(size_t column, std::string_view problem, const T&... arguments) {
        Report(row, column, Engine::Format(problem, arguments...));
    }
    template <class... T>
    void Complain(std::string_view problem, const T&... arguments) {
        Report(row, AllColumns, Engine::Format(problem, arguments...));
    }
    // Says why the row can't be used.
    template <class... T>
    void Reject(size_t column, std::string_view reason, const T&... arguments) {
        isUsed[row] = false;
        Complain(column, reason, arguments...);
    }
    // Call it when all rows are read: complains about columns that nobody asked for.
    void Finish();

private:
    static constexpr size_t AllColumns = SIZE_MAX;

    struct Section {
        std::string name;
        size_t begin, end;
    };

    std::string_view CellAt(size_t line, size_t column) const;
    template <class T>
    T Amount(size_t column, T otherwise, std::string_view kind);
    const Section& Find(std::string_view section);
    std::string Place(size_t line, size_t column) const;
    void Report(size_t line, size_t column, const std::string& problem);

    std::string source;
    Table table;
    size_t titleRows = 1;
    size_t row = 0, end;
    std::vector<Section> sections;
    std::vector<bool> isUsed; // by row: nobody rejected it
    std::vector<bool> isRead; // by column
    std::vector<std::string> complaints;
    BatchLog log;
};

} // namespace Korvane::Helpers
