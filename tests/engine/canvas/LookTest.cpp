#include "engine/canvas/Look.h"

#include "engine/runtime/Program.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Engine;

TEST(Look, MistakesAreNamedWithTheirFile) {
    const struct {
        const char *file, *text, *problem;
    } cases[] = {
        {"Style", R"({"colors": {"sea": "blue"}})", "Style.json.sea: 'blue' is no colour"},
        {"Style", R"({"boxes": {"card": [{"r": "big"}]}})", "Style.json.card: "},
        {"Style", R"({"texts": {"title": {"shade": "2 #000"}}})", "Style.json.title: 'shade' means nothing"},
        {"Icons", R"({"discs": {"bed": "blue"}})", "Icons.json.bed: 'blue' is no colour"},
    };
    for (const auto& [file, text, problem] : cases) {
        const ContentFolder content;
        content.Write(std::string("Resources/Interface/") + file + ".json", text);
        const Program program(content.Options());
        try {
            const Look look;
            ADD_FAILURE() << text;
        } catch (const std::exception& failure) {
            EXPECT_THAT(failure.what(), testing::HasSubstr(problem));
        }
    }
}
