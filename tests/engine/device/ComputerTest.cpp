#include "engine/device/Computer.h"

#include "engine/runtime/Program.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Engine;

TEST(Computer, TellsWhatItIs) {
    const Computer computer;
    EXPECT_GT(computer.processors, 0);
    EXPECT_GT(computer.memory, 100);
    EXPECT_NE(computer.processor, "");
    EXPECT_THAT(computer.system, testing::Not(testing::AnyOf(testing::IsEmpty(), testing::HasSubstr("\""))));
}

TEST(CopyId, IsRandomAndStays) {
    const ContentFolder folder;
    const auto idOf = [](const std::filesystem::path& saves) {
        const Program program({.saveFolder = saves, .seed = 1});
        return CopyId();
    };
    const std::string id = idOf(folder.Path());
    EXPECT_TRUE(testing::Matches(testing::MatchesRegex("[0-9a-f]+-[0-9a-f]+-4[0-9a-f]+-[89ab][0-9a-f]+-[0-9a-f]+"))(id))
        << id;
    EXPECT_EQ(id.size(), 36u);
    EXPECT_EQ(idOf(folder.Path()), id);
    EXPECT_NE(idOf({}), id);
}
