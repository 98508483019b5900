#include "engine/device/Files.h"

#include "tests/ContentFolder.h"

#include <csignal>
#include <fstream>
#include <functional>
#include <gmock/gmock.h>
#include <random>
#include <sys/stat.h>
#include <sys/wait.h>
#include <system_error>
#include <thread>
#include <unistd.h>

using namespace Engine;
using testing::ElementsAre;

TEST(Files, ReplacingKeepsThePreviousVersionAsBackup) {
    const ContentFolder folder;
    const auto replace = [&](std::string_view text) {
        Files::Replace(folder / "a", text, folder / "buffer", folder / "backup");
    };
    replace("one");
    EXPECT_THAT(Files::List(folder.Path()), ElementsAre("a"));
    replace("two");
    replace("three");
    EXPECT_EQ(Files::Read(folder / "a"), "three");
    EXPECT_EQ(Files::Read(folder / "backup"), "two");
    EXPECT_THAT(Files::List(folder.Path()), ElementsAre("a", "backup"));

    // A lost file doesn't cost its backup.
    std::filesystem::remove(folder / "a");
    replace("four");
    EXPECT_EQ(Files::Read(folder / "a"), "four");
    EXPECT_EQ(Files::Read(folder / "backup"), "two");
}

TEST(Files, FailuresCarryTheSystemsErrorAndLeaveTheFileAlone) {
    const ContentFolder folder;
    Files::Write(folder / "a", "one");
    const auto error = [](auto action) {
        try {
            action();
        } catch (const std::system_error& failure) {
            return std::errc(failure.code().value());
        }
        return std::errc();
    };
    EXPECT_EQ(error([&] { Files::Read(folder / "none"); }), std::errc::no_such_file_or_directory);
    EXPECT_EQ(error([&] { Files::Read(folder.Path()); }), std::errc::is_a_directory);
    EXPECT_EQ(error([&] { Files::Read("/dev/zero"); }), std::errc::no_such_device_or_address);
    Files::Write(folder / "film", "");
    resize_file(folder / "film", 1 << 30);
    EXPECT_EQ(error([&] { Files::Read(folder / "film"); }), std::errc::file_too_large);
    EXPECT_EQ(error([&] { Files::Write("/dev/full", "x"); }), std::errc::no_space_on_device);
    EXPECT_EQ(error([&] { Files::Replace(folder / "a", "two", "/dev/full", folder / "b"); }),
              std::errc::no_space_on_device);
    EXPECT_EQ(Files::Read(folder / "a"), "one");
}

TEST(Files, LinksAndPipesGiveWayAndTheirTargetsStayAsTheyAre) {
    const ContentFolder folder;
    Files::Write(folder / "letters", "dear");
    const std::function<void()> put[] = {
        [&] { create_symlink("letters", folder / "a"); },
        [&] { create_symlink("none", folder / "a"); },
        [&] { mkfifo((folder / "a").c_str(), 0600); },
    };
    for (const auto& each : put)
        for (const auto write : {&Files::Write, &Files::Append}) {
            std::filesystem::remove(folder / "a");
            each();
            write(folder / "a", "one");
            EXPECT_EQ(Files::Read(folder / "a"), "one");
        }
    EXPECT_EQ(Files::Read(folder / "letters"), "dear");
    EXPECT_THAT(Files::List(folder.Path()), ElementsAre("a", "letters"));
}

TEST(Files, ALockDiesWithItsProcess) {
    const ContentFolder folder;
    int ready[2];
    ASSERT_EQ(pipe(ready), 0);
    const pid_t other = fork();
    if (other == 0) {
        const Files::Lock lock(folder.Path());
        if (write(ready[1], "!", 1) == 1)
            pause();
        _exit(1);
    }
    char sign;
    ASSERT_EQ(read(ready[0], &sign, 1), 1);
    EXPECT_FALSE(Files::Lock(folder.Path()).IsOurs());
    kill(other, SIGKILL);
    waitpid(other, nullptr, 0);
    EXPECT_TRUE(Files::Lock(folder.Path()).IsOurs());
    EXPECT_TRUE(Files::Lock(folder.Path()).IsOurs()) << "nobody keeps it";
}

// A version's content can be recognised as whole: its number, then a body that depends on it, of changing length.
static std::string Version(int number) {
    return std::to_string(number) + ":" + std::string(size_t(20000 + number * 7919 % 40000), char('a' + number % 26));
}

static int WholeVersion(const std::filesystem::path& file) {
    std::string content;
    try {
        content = Files::Read(file);
    } catch (const std::system_error&) {
        return -1;
    }
    const int number = std::atoi(content.c_str());
    return content == Version(number) ? number : -1;
}

TEST(Files, AKilledWriterNeverLosesAFinishedSave) {
    const ContentFolder folder;
    std::mt19937 random(7);
    int next = 1;
    for (int round = 0; round < 300; ++round) {
        int reports[2];
        ASSERT_EQ(pipe(reports), 0);
        const pid_t writer = fork();
        if (writer == 0) {
            for (int number = next;; ++number) {
                Files::Replace(folder / "slot", Version(number), folder / "buffer", folder / "backup");
                if (write(reports[1], &number, sizeof(number)) < 0)
                    _exit(1);
            }
        }
        close(reports[1]);
        int finished = next - 1;
        // On a busy disk a save takes long: every other writer lives to finish one.
        if (round % 2 == 0) {
            ASSERT_GT(read(reports[0], &finished, sizeof(finished)), 0);
        }
        std::this_thread::sleep_for(std::chrono::microseconds(random() % 8000));
        kill(writer, SIGKILL);
        waitpid(writer, nullptr, 0);
        while (read(reports[0], &finished, sizeof(finished)) > 0) {
        }
        close(reports[0]);

        const int target = WholeVersion(folder / "slot");
        if (finished == 0 && target < 0)
            continue; // killed before the very first save
        ASSERT_GE(target, finished) << "round " << round << ", backup " << WholeVersion(folder / "backup");
        next = target + 1;
    }
}
