#include "packages/helpers/Tables/TableReader.h"

#include "engine/runtime/Asset.h"
#include "engine/runtime/Program.h"

#include <gtest/gtest.h>

using namespace Korvane::Helpers;

namespace {

// A table of prices as a reader finds it.
struct Prices {
    std::vector<std::string> rows;
    std::string complaint;

    explicit Prices(std::string_view text) {
        const Engine::Program program;
        try {
            Engine::Asset asset;
            TableReader table(asset, "prices", ReadTable(text, ','));
            table.SetTitleRows(2);
            while (table.Next()) {
                if (table.Cell(0) == "dragon") {
                    table.Reject(0, "No {0}s", table.Cell(0));
                    while (table.NextContinues()) {
                    }
                    continue;
                }
                const int price = table.Int(1, 7);
                std::string row = Engine::Format("{0} {1} {2}", table.Cell(0), price, table.Double(2));
                do
                    for (const size_t column : table.Columns("gives"))
                        row += Engine::Format(" {0}={1}", table.Title(column), table.Float(column));
                while (table.NextContinues());
                rows.push_back(row);
            }
            table.Finish();
        } catch (const std::exception& exception) {
            complaint = exception.what();
            return;
        }
        EXPECT_LE(Engine::Log::Entries().size(), 1u) << "one entry a table";
        for (const Engine::LogEntry& entry : Engine::Log::Entries())
            if (entry.level == Engine::LogLevel::Warning)
                complaint = entry.text.substr(entry.text.find(' ') + 1);
    }
};

} // namespace

TEST(TableReader, SaysWhatIsWrongAndKeepsTheRest) {
    const std::string titles = "what,price,rate,gives,,note\n,,,rest,fun,\n", good = "bath,5\n";
    const struct {
        const char* what;
        std::string text;
        std::vector<std::string> rows;
        std::string complaint; // or why the table is refused
    } cases[] = {
        {"all is well",
         titles + "bed,50,10%,1,2,soft\n,,,3\nbath,,,,,\n,,\n",
         {"bed 50 0.1 rest=1 fun=2 rest=3", "bath 7 0"},
         ""},
        {"no number",
         titles + "bed,26O,1l0\n",
         {"bed 7 0"},
         "prices, row 3, column 2 (price): '26O' isn't a whole number\nprices, row 3, column 3 (rate): '1l0' isn't a "
         "number\n"},
        {"less than none",
         titles + "bed,-5,-10%,-1\n",
         {"bed 7 0 rest=0"},
         "prices, row 3, column 2 (price): -5 is below 0\nprices, row 3, column 3 (rate): -0.1 is below 0\nprices, row "
         "3, column 4 (gives rest): -1 is below 0\n"},
        {"endless", titles + "bed,1,NaN\n", {"bed 1 0"}, "prices, row 3, column 3 (rate): 'NaN' isn't a number\n"},
        {"a wrong effect",
         titles + "bed,,,much,2\n",
         {"bed 7 0 rest=0 fun=2"},
         "prices, row 3, column 4 (gives rest): 'much' isn't a number\n"},
        {"a row that can't be used",
         titles + "dragon,x,,1\n,,,2\n" + good,
         {"bath 5 0"},
         "prices, row 3, column 1 (what): No dragons\n"},
        {"a misspelt section",
         "what,price,rate,givse,\n,,,rest,fun\nbed,1,,1,2\nbath,1,,1\n",
         {"bed 1 0", "bath 1 0"},
         "prices, row 2, column 4 (givse rest): Nothing reads this column\nprices, row 2, column 5 (givse fun): "
         "Nothing reads this "
         "column\n"},
        {"a cell too many",
         titles + "bed,1,,1,2,,,9\n",
         {"bed 1 0 rest=1 fun=2"},
         "prices, row 3, column 8 (): Nothing reads this column\n"},
        {"no row", titles, {}, ""},
        {"nothing but wrong rows", titles + "dragon\n", {}, "The table has no row that can be used."},
        {"titles are missing", "what\n", {}, "The table has no titles."},
        {"another kind of file", "<html>\nnot found\n</html>\n", {}, "The table has no titles."},
        {"nothing at all", "", {}, "The table has no titles."},
    };
    for (const auto& test : cases) {
        const Prices prices(test.text);
        EXPECT_EQ(prices.rows, test.rows) << test.what;
        EXPECT_EQ(prices.complaint, test.complaint) << test.what;
    }
}

TEST(TableReader, DoesntRepeatItselfForEver) {
    std::string text = "what,price\n,\n";
    for (int i = 0; i < 1000; i++)
        text += "bed,x\n";
    const std::string complaint = Prices(text).complaint;
    EXPECT_EQ(std::ranges::count(complaint, '\n'), 21);
    EXPECT_TRUE(complaint.ends_with("and more\n"));
}
