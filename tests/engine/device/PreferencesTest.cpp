#include "engine/device/Preferences.h"

#include "engine/device/Files.h"
#include "engine/runtime/Program.h"
#include "tests/ContentFolder.h"

#include <gtest/gtest.h>
#include <thread>

using namespace Engine;

TEST(Preferences, OutliveTheProgram) {
    const ContentFolder folder;
    const ProgramOptions options{.saveFolder = folder / "new"};
    {
        Program program(options);
        auto& preferences = Program::Part<Preferences>();
        EXPECT_EQ(preferences.Int("a", 7), 7);
        preferences.Set("a", 3);
        preferences.Set("b", 0.1f);
        preferences.Set("c", "Grüße \"\n");
        preferences.Set("d", 1);
        preferences.Delete("d");
    }
    Program program(options);
    auto& preferences = Program::Part<Preferences>();
    EXPECT_EQ(preferences.Int("a"), 3);
    EXPECT_EQ(preferences.Float("b"), 0.1f);
    EXPECT_EQ(preferences.Text("c"), "Grüße \"\n");
    EXPECT_FALSE(preferences.HasKey("d"));
    EXPECT_EQ(preferences.Text("a", "none"), "none") << "a value of another kind counts as missing";
}

TEST(Preferences, AreGatheredAndWrittenSoonOrWhenThePlayerLeaves) {
    const ContentFolder folder;
    Program program({.saveFolder = folder.Path()});
    auto& preferences = Program::Part<Preferences>();
    const auto isWritten = [&](std::string_view text) {
        return std::filesystem::exists(folder / "preferences.json") &&
               Files::Read(folder / "preferences.json").find(text) != std::string::npos;
    };
    // The frames don't wait for the disk.
    const auto comes = [&](std::string_view text) {
        for (int tries = 0; tries < 5000 && !isWritten(text); tries++)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        return isWritten(text);
    };
    preferences.Set("a", 1);
    program.Loop().Run(0.5);
    preferences.Set("b", 2);
    EXPECT_FALSE(isWritten("a"));
    program.Loop().Run(0.6);
    EXPECT_TRUE(comes("b"));
    preferences.Set("c", 3);
    program.OnPause(true);
    EXPECT_TRUE(isWritten("c"));
    preferences.OnSave.AddListener(&preferences, [&] { preferences.Set("latest", 5); });
    preferences.Set("d", 4);
    program.Loop().Run(1.1);
    EXPECT_TRUE(comes("d"));
    EXPECT_TRUE(isWritten("latest"));
}

TEST(Preferences, WhatCannotBeWrittenIsToldOnceAndTriedWithTheNextChange) {
    const ContentFolder folder;
    Files::Write(folder / "saves", "a file in the folder's place");
    Program program({.saveFolder = folder / "saves"});
    auto& preferences = Program::Part<Preferences>();
    preferences.Set("a", 1);
    preferences.Save();
    EXPECT_EQ(Log::Entries().size(), 1u);
    std::filesystem::remove(folder / "saves");
    preferences.Set("b", 2);
    preferences.Save();
    EXPECT_NE(Files::Read(folder / "saves/preferences.json").find("\"a\": 1"), std::string::npos);
}

TEST(Preferences, DamagedFileGivesWayToTheBackupAndIsKept) {
    const ContentFolder folder;
    const ProgramOptions options{.saveFolder = folder.Path()};
    Files::Write(folder / "preferences.json", "{\"a\": 1");
    Files::Write(folder / "preferences.old", "{\"a\": 2}");
    {
        Program program(options);
        EXPECT_EQ(Program::Part<Preferences>().Int("a"), 2);
        EXPECT_EQ(Log::Entries().size(), 1u);
        Program::Part<Preferences>().Set("a", 3);
    }
    EXPECT_EQ(Files::Read(folder / "preferences.damaged"), "{\"a\": 1");
    Program program(options);
    EXPECT_EQ(Program::Part<Preferences>().Int("a"), 3);
}

TEST(Preferences, LinkToItselfGivesWayToTheBackup) {
    const ContentFolder folder;
    std::filesystem::create_symlink("preferences.json", folder / "preferences.json");
    Files::Write(folder / "preferences.old", "{\"a\": 2}");
    Program program({.saveFolder = folder.Path()});
    EXPECT_EQ(Program::Part<Preferences>().Int("a"), 2);
}

TEST(Preferences, AreEmptyWhereNobodyMayLook) {
    const ContentFolder folder;
    Program program({.saveFolder = folder / std::string(300, 'x')}); // even root may not
    EXPECT_EQ(Program::Part<Preferences>().Int("a", 7), 7);
}
