#include "engine/device/Journal.h"

#include "engine/device/Files.h"
#include "engine/runtime/Program.h"
#include "tests/ContentFolder.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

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

TEST(Journal, KeepsTheLatestLinesOfALongLife) {
    const ContentFolder folder;
    const Program program({.saveFolder = folder.Path()});
    auto& journal = Program::Part<Journal>();
    const std::string kilobytes(100'000, 'x');
    for (int i = 0; i < 30; i++)
        journal.Write("Ads", {{"number", i}, {"text", kilobytes}});
    EXPECT_LE(std::filesystem::file_size(folder / "journal.jsonl"), 1u << 20);
    const std::vector<Json> lines = journal.Read();
    ASSERT_GE(lines.size(), 5u);
    EXPECT_EQ(lines.back().Find("number")->AsInteger(), 29);
    EXPECT_EQ(lines.front().Find("number")->AsInteger(), 30 - int(lines.size()));
}

TEST(Journal, WaitsForNoPipe) {
    const ContentFolder folder;
    ASSERT_EQ(mkfifo((folder / "journal.jsonl").c_str(), 0600), 0);
    const Program program({.saveFolder = folder.Path()});
    Program::Part<Journal>().Write("Ads", {});
    EXPECT_EQ(Program::Part<Journal>().Read().size(), 1u);
}

TEST(Journal, SaysOnceThatTheDiskIsFull) {
    const ContentFolder folder;
    const Program program({.saveFolder = folder.Path()});
    auto& journal = Program::Part<Journal>();
    for (int times = 1; times <= 2; times++) {
        std::filesystem::create_symlink("/dev/full", folder / "journal.jsonl");
        journal.Write("Ads", {});
        journal.Write("Ads", {});
        EXPECT_EQ(Log::Entries().size(), size_t(times));
        std::filesystem::remove(folder / "journal.jsonl");
        journal.Write("Ads", {});
        EXPECT_EQ(journal.Read().size(), 1u);
        std::filesystem::remove(folder / "journal.jsonl");
    }
}
