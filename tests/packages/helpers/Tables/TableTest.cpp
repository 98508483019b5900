#include "packages/helpers/Tables/Table.h"

#include <gtest/gtest.h>

using Korvane::Helpers::ReadTable;
using Korvane::Helpers::Table;

TEST(Table, SplitsLinesIntoCells) {
    const struct {
        const char* what;
        std::string_view text;
        char separator;
        Table rows;
    } cases[] = {
        {"lines end with any line break", "a,b\r\nc,d\r\n", ',', {{"a", "b"}, {"c", "d"}}},
        {"cells aren't trimmed, lines are", "  a , b  \n", ',', {{"a ", " b"}}},
        {"tabs are cells, also at both ends", "\ta\t\n\t\t", '\t', {{"", "a", ""}, {"", "", ""}}},
        {"short rows stay short", "a\tb\tc\nd\n\ne\tf", '\t', {{"a", "b", "c"}, {"d"}, {""}, {"e", "f"}}},
        {"no quoting", "\"a,b\"", ',', {{"\"a", "b\""}}},
        {"there is always a row", "", ',', {{""}}},
    };
    for (const auto& test : cases)
        EXPECT_EQ(ReadTable(test.text, test.separator), test.rows) << test.what;
}
