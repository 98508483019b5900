#include "engine/device/Journal.h"

#include "engine/device/Files.h"
#include "engine/runtime/Program.h"
#include "tests/ContentFolder.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(Journal, GoesOnAfterALineThatWasCutOff) {
    const ContentFolder folder;
    const ProgramOptions options{.saveFolder = folder.Path()};
    {
        Program program(options);
        Program::Part<Journal>().Write("Ads", {{"show", "banner"}});
    }
    Files::Append(folder / "journal.jsonl", "{\"at\": 1, \"serv");
    Program program(options);
    program.Loop().Run(2, 0.5);
    auto& journal = Program::Part<Journal>();
    journal.Write("Notifications", {{"text", "a\nb"}});
    const std::vector<Json> lines = journal.Read();
    ASSERT_EQ(lines.size(), 2u);
    EXPECT_EQ(lines[0].Dump(), R"({"at":0.0,"service":"Ads","show":"banner"})");
    EXPECT_EQ(lines[1].Dump(), R"({"at":2.0,"service":"Notifications","text":"a\nb"})");
}
