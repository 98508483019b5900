/*
 * Saves games into a temporary folder and checks what the next start finds there, after ordinary
 * saves, damaged or odd files, failed writes, deletion and a killed process. Most tests let one
 * Game change its slots and save, then build another on the same folder to see what it loads. On
 * disk a slot has its .slot file and a .backup with the earlier content, while .buffer files and
 * latest.parcel belong to a save under way. Trouble shows in two places: Errors() reads the log,
 * and game.told holds what the player was told.
 */
#include "engine/device/Files.h"
#include "tests/ContentFolder.h"
#include "tests/packages/persistence/TestSlots.h"

#include <csignal>
#include <gmock/gmock.h>
#include <limits>
#include <random>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

namespace Korvane::Persistence {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::UnorderedElementsAre;

// Keeps the order of the log, so a test can match the whole sequence and thereby rule out further
// errors.
std::vector<std::string> Errors() {
    std::vector<std::string> errors;
    for (const Engine::LogEntry& entry : Engine::Log::Entries())
        if (entry.level >= Engine::LogLevel::Error)
            errors.push_back(entry.text);
    return errors;
}

struct Save : testing::Test {
    ContentFolder temporary;
    // Must stay below temporary, which owns the path and has to be constructed first.
    const std::filesystem::path folder = temporary.Path();

    // Directories are listed as well as files; some tests expect to find one here.
    std::vector<std::string> Files() { return Engine::Files::List(folder); }
    std::string Read(const std::string& file) { return Engine::Files::Read(folder / file); }
    void Write(const std::string& file, std::string_view content) { Engine::Files::Write(folder / file, content); }
};

TEST_F(Save, KeepsTheGameFromRunToRun) {
    {
        Game game(folder);
        EXPECT_THAT(Files(), IsEmpty()) << "a new game has nothing to save";
        game.Purse().coins.Set(5);
        game.Purse().items.GetOrAdd("soap")->Set(0.5);
        game.Room("City_Hall").level.Set(3);
        // Nothing is written after 9, yet both files are there after 11, so the loop saves by
        // itself in between, without a call of Save.
        game.program.Loop().Run(9);
        EXPECT_THAT(Files(), IsEmpty());
        game.program.Loop().Run(2);
        EXPECT_THAT(Files(), UnorderedElementsAre("Purse.slot", "Room_City_Hall.slot"));
        game.Purse().items["soap"]->Set(0.75);
        game.local->Save(true);
        EXPECT_THAT(Files(), UnorderedElementsAre("Purse.slot", "Purse.backup", "Room_City_Hall.slot"))
            << "only what changed is written, and its earlier version is kept";
        const std::string place = "Path for Purse/Backup is '" + (folder / "Purse.backup").string() + "'";
        EXPECT_EQ(std::ranges::count(Engine::Log::Entries(), place, &Engine::LogEntry::text), 1);
    }
    Game game(folder);
    EXPECT_EQ(game.Purse().coins, 5);
    EXPECT_EQ(*game.Purse().items["soap"], 0.75);
    EXPECT_EQ(game.Room("City_Hall").level, 3);
    // What has just been loaded isn't dirty, so a mere start gives no reason to write the file
    // again.
    EXPECT_FALSE(game.Room("City_Hall").IsDirty(0));
    EXPECT_THAT(Errors(), IsEmpty());
}

TEST_F(Save, WritesPlainOrEncipheredAndReadsBoth) {
    {
        Game game(folder, false, "secret", SecurityBehaviour::Never);
        game.Purse().coins.Set(5);
        game.local->Save(true);
        // Compared letter for letter, so the order of the fields, the indentation and the form of
        // empty collections are all fixed by this line.
        EXPECT_EQ(Read("Purse.slot"), "{\n  \"#\": 0,\n  \"Coins\": 5,\n  \"Items\": {},\n  \"Days\": []\n}");
    }
    {
        // Reads the plain file left by the game before, then replaces it with an enciphered one
        // for the game after.
        Game game(folder);
        EXPECT_EQ(game.Purse().coins, 5);
        game.Purse().coins.Set(6);
        game.local->Save(true);
        EXPECT_EQ(Read("Purse.slot").front(), ']');
        // One signature character stands before whole blocks of 16 bytes, so the remainder is 1:
        // with two blocks, 33 % 16 = 1.
        EXPECT_EQ(Read("Purse.slot").size() % 16, 1u);
        EXPECT_THAT(Read("Purse.slot"), Not(HasSubstr("Coins")));
    }
    Game game(folder);
    EXPECT_EQ(game.Purse().coins, 6);
}

// What can be wrong with a slot file, and how the log says so.
struct Damage {
    // Also becomes the name of the test, so it has to be unique and made of letters and digits.
    const char* name;
    std::string content;
    // The part of the log text that tells this damage from the others.
    const char* message;
};

struct DamagedSave : Save, testing::WithParamInterface<Damage> {};

TEST_P(DamagedSave, GivesWayToTheBackupAndIsKept) {
    Write("Purse.slot", GetParam().content);
    Write("Purse.backup", R"({"Coins": 4, "Days": [1, 2]})");
    Game game(folder);
    EXPECT_EQ(game.Purse().coins, 4);
    EXPECT_THAT(game.Purse().days, ElementsAre(1, 2)) << "nothing of the damaged file is left in the slot";
    const auto message = HasSubstr(GetParam().message);
    // Exactly three entries: the failure with its cause, a fixed line, and one that names the file
    // and repeats the cause.
    EXPECT_THAT(Errors(), ElementsAre(AllOf(HasSubstr("occurred while deserializing Purse: "), message),
                                      "detruncated end.", AllOf(HasSubstr("Purse.slot"), message)));
    EXPECT_THAT(game.told, ElementsAre(Distributor::Error::Damaged));
    // The change makes the save write Purse.slot anew; the damaged content must then still be
    // found under its other name.
    game.Purse().coins.Set(5);
    game.local->Save(true);
    EXPECT_EQ(Read("Purse.slot.unreadable"), GetParam().content);
}

TEST_P(DamagedSave, GivesWayToANewGameAndIsKept) {
    // The second round finds the first .unreadable name taken, so the file gets a number instead
    // of replacing the one already kept.
    for (const char* kept : {"Purse.slot.unreadable", "Purse.slot.unreadable2"}) {
        // Overwrites the sound slot saved in the round before. There is still no backup to fall
        // back on, so the loss is complete again.
        Write("Purse.slot", GetParam().content);
        Game game(folder);
        EXPECT_EQ(game.Purse().coins, 0);
        EXPECT_THAT(game.Purse().days, IsEmpty());
        EXPECT_THAT(game.told, ElementsAre(Distributor::Error::Lost));
        game.Purse().coins.Set(5);
        game.local->Save(true);
        EXPECT_EQ(Read(kept), GetParam().content);
    }
    EXPECT_EQ(Game(folder).Purse().coins, 5);
}

// A well-formed enciphered slot in which nothing but the key is wrong.
std::string WithAnotherKey() {
    return "]" + Engine::Cipher("another key").Encipher(Engine::Json(Engine::Json::Object{{"Coins", 9}}).ToBson());
}

// Contents that get as far as naming coins hold 9, which neither the backup (4) nor a new game (0)
// has, so a half-read file would show. The signature 20 is the blank before the brace in
// hexadecimal. "HalfBlock" has ten characters after its signature, which is no multiple of 16.
INSTANTIATE_TEST_SUITE_P(
    All, DamagedSave,
    testing::Values(Damage{"Empty", "", "The file is empty"}, Damage{"Nothing", "{}", "holds no slot"},
                    Damage{"CutOff", R"({"Coins": 9, "Days": [7)", "JSON:1: "},
                    Damage{"Foreign", " {}", "Unknown signature 20"}, Damage{"HalfBlock", "]0123456789", "blocks"},
                    Damage{"WrongKey", WithAnotherKey(), "another key"},
                    Damage{"WrongValue", R"({"Coins": 9, "Days": [7, "x"]})", "Days[1]"},
                    Damage{"NoName", R"({"Coins": 9, "Items": {"so\u0000ap": 1}})", "zero character"},
                    Damage{"NoNumber", R"({"Coins": 9, "Items": {"soap": "NaN"}})", "no number"},
                    Damage{"NoEnd", R"({"Coins": 9, "Items": {"soap": "Infinity"}})", "no number"}),
    [](const auto& each) { return each.param.name; });

// A wrong key can by chance decipher to bytes that look well-formed, so a single one would prove
// little. 2000 different keys are tried on the same content.
TEST(JsonSlotSerializer, NeverTakesAWrongKeyForAnEmptySlot) {
    const std::string content = WithAnotherKey();
    for (int i = 0; i < 2000; ++i)
        EXPECT_ANY_THROW(JsonSlotSerializer("wrong" + std::to_string(i)).Parse(content));
}

TEST(JsonSlotSerializer, EnciphersAsPreferredOrAsAsked) {
    const Engine::Program program;
    Engine::Class::Register<RoomSlot>();
    const auto room = Engine::Make<RoomSlot>();
    JsonSlotSerializer serializer("secret");
    // Without a second argument preferSecure decides, and it is on from the start. An argument
    // outranks it both ways, as the two other calls show.
    EXPECT_EQ(serializer.Serialize(*room).front(), ']');
    EXPECT_EQ(serializer.Serialize(*room, false).front(), '{');
    serializer.preferSecure = false;
    EXPECT_EQ(serializer.Serialize(*room, true).front(), ']');
}

TEST_F(Save, LeavesForeignFilesAlone) {
    Write("Shop.slot", "{}");
    // A leftover buffer doesn't count as a save: it holds 9 coins, yet the purse starts with 0.
    Write("Purse.buffer", R"({"Coins": 9})");
    Game game(folder);
    EXPECT_EQ(game.Purse().coins, 0);
    EXPECT_THAT(Errors(), Contains("Slot (Shop)Shop cannot be deserialized"));
    EXPECT_THAT(Files(), UnorderedElementsAre("Shop.slot", "Purse.buffer"));
}

TEST_F(Save, ACopyDoesntTakeTheSlotsPlace) {
    // Has a field for the purse and one for the room, so the same text would betray itself
    // whichever slot took it in.
    const std::string old = R"({"Coins": 9, "Level": 9})";
    for (const char* const copy : {"old_Purse.slot", "old.Room_City.slot", "A.Room_City.slot", "old_Purse.backup"})
        Write(copy, old);
    {
        Game game(folder);
        game.Purse().coins.Set(5);
        game.Room("City").level.Set(3);
        game.local->Save(true);
    }
    Game game(folder);
    EXPECT_EQ(game.Purse().coins, 5);
    EXPECT_EQ(game.Room("City").level, 3);
    EXPECT_EQ(Read("old_Purse.slot"), old);
}

TEST_F(Save, NoNameSpoilsOrLeavesTheFolder) {
    // The game gets a subfolder, so that anything written outside it would turn up in Files().
    const std::filesystem::path mine = folder / "mine";
    create_directory(mine);
    Engine::Files::Write(mine / "Purse.slot", R"({"Coins": 5})");
    // The line break in the name matters because the entries of a parcel are divided by line
    // breaks too.
    Engine::Files::Write(mine / "Room_a\nb.slot", R"({"Level": 1})");
    {
        Game game(mine);
        // Makes every slot part of the save, including the one with the line break in its name.
        for (const auto& [key, slot] : *game.storage->GetState())
            slot->SetDirty();
        game.Purse().coins.Set(6);
        game.local->Save(false); // it dies before the files follow
    }
    EXPECT_EQ(Game(mine).Purse().coins, 6);

    // An entry is a name, a tab, the length and then the content, here the 2 characters of "{}".
    // The name points one folder up, where only "mine" may be found afterwards.
    Engine::Files::Write(mine / "latest.parcel", "../letters\t2\n{}\n");
    Game game(mine);
    game.local->Save(true);
    EXPECT_THAT(Files(), ElementsAre("mine"));
}

// What somebody does to the folder of a game that is running.
TEST_F(Save, WhatIsTakenAwayMeanwhileIsWrittenAnew) {
    // One file, both files, then the whole folder. Each loss happens between two saves of the same
    // running game.
    const std::function<void()> losses[] = {
        [&] { remove(folder / "Room_City.slot"); },
        [&] { remove_all(folder / "Room_City.slot"), remove_all(folder / "Purse.slot"); },
        [&] { remove_all(folder); },
    };
    for (const auto& lose : losses) {
        {
            Game game(folder);
            game.Purse().coins.Set(5);
            game.Room("City").level.Set(3);
            game.local->Save(true);
        }
        {
            Game game(folder);
            game.Room("Harbor").level.Set(1);
            game.local->Save(true);
            lose();
            // Only the purse changes after the loss. City was merely loaded in this run and Harbor
            // was saved before the loss, so writing just the changed slots would leave them
            // missing.
            game.Purse().coins.Set(6);
            game.local->Save(true);
            EXPECT_THAT(game.told, IsEmpty());
        }
        Game game(folder);
        EXPECT_EQ(game.Purse().coins, 6);
        EXPECT_EQ(game.Room("City").level, 3);
        EXPECT_EQ(game.Room("Harbor").level, 1);
    }
}

TEST_F(Save, WhatCantBeSavedIsTold) {
    Game game(folder);
    // Infinity can't be written to the file, so the purse fails while the room is still saved.
    game.Purse().items.GetOrAdd("soap")->Set(std::numeric_limits<double>::infinity());
    game.Room("City").level.Set(3);
    game.local->Save(true);
    EXPECT_THAT(Files(), ElementsAre("Room_City.slot"));
    game.Purse().items["soap"]->Set(1);
    game.local->Save(true);
    // None follows once a save has succeeded again, and takes back the warning before it.
    EXPECT_THAT(game.told, ElementsAre(Distributor::Error::NotWritable, Distributor::Error::None));
}

TEST_F(Save, DeletedStaysDeleted) {
    Game game(folder);
    // The second save adds a backup to the slot; with the buffer written below, Delete has three
    // kinds of files to remove.
    for (int coins : {1, 2}) {
        game.Purse().coins.Set(coins);
        game.local->Save(true);
    }
    Write("Purse.buffer", "");
    Write("notes.txt", "mine");
    EXPECT_TRUE(game.local->IsLooping());
    game.local->Delete();
    EXPECT_FALSE(game.local->IsLooping());
    // Neither a new change with an explicit save nor the running loop may bring the files back.
    // The foreign notes.txt has to stay.
    game.Purse().coins.Set(3);
    game.local->Save(true);
    game.program.Loop().Run(30);
    EXPECT_THAT(Files(), ElementsAre("notes.txt"));
}

// Something odd in the save folder: what the player is told about it, the coins that are there, and those after the
// next start, when it is in order again.
struct Oddity {
    using Error = Distributor::Error;
    const char* name;
    // Runs between two games, when the slot holds 5 coins and its backup 4.
    std::function<void(const std::filesystem::path& folder)> put;
    // All that is told while the oddity lasts and after the folder has been opened again, in
    // order.
    std::vector<Error> told;
    // later is 9 where the new save got through, and 5 where the game couldn't read the old slot
    // and therefore left it as it was.
    int coins, later;
};

struct OddSave : Save, testing::WithParamInterface<Oddity> {
    static constexpr uid_t Nobody = 65534;
    // Nothing is closed to root.
    OddSave() {
        if (isRoot) {
            // Has to come before seteuid, because giving the folder away takes the rights of root.
            // Only the effective user changes, so the destructor can go back to 0.
            EXPECT_EQ(chown(folder.c_str(), Nobody, gid_t(-1)), 0);
            EXPECT_EQ(seteuid(Nobody), 0);
        }
    }
    // Runs before the base class gives up the temporary folder, so subfolders are open again by
    // then. symlink_status doesn't follow links, which keeps their targets untouched.
    ~OddSave() override {
        for (const std::string& file : Files()) // a closed folder can't be removed
            if (is_directory(symlink_status(folder / file)))
                permissions(folder / file, std::filesystem::perms::owner_all);
        if (isRoot) {
            EXPECT_EQ(seteuid(0), 0);
        }
    }
    void OpenAll() {
        // The folder comes first: without the right to read it, its files couldn't be listed.
        permissions(folder, std::filesystem::perms::owner_all);
        for (const std::string& file : Files())
            if (is_regular_file(symlink_status(folder / file)))
                permissions(folder / file, std::filesystem::perms::owner_all);
    }
    // Set before the constructor's body runs, so it tells the user from before seteuid.
    const bool isRoot = geteuid() == 0;
};

TEST_P(OddSave, LosesNothing) {
    {
        Game game(folder);
        // Leaves 5 in the slot and 4 in the backup, so the coins loaded later tell which of the
        // two was read.
        for (int coins : {4, 5}) {
            game.Purse().coins.Set(coins);
            game.local->Save(true);
        }
    }
    // Read before the oddity is put there, since the file may be closed or gone afterwards.
    const std::string content = Read("Purse.slot");
    GetParam().put(folder);
    {
        Game game(folder);
        EXPECT_EQ(game.Purse().coins, GetParam().coins);
        game.Purse().coins.Set(9);
        // Two saves with the oddity still in place must not tell the same error twice. In
        // "ReadOnlyFolder" both fail but give one NotWritable, and the save after OpenAll gives
        // None.
        game.local->Save(true);
        game.local->Save(true);
        OpenAll();
        game.local->Save(true);
        EXPECT_EQ(game.told, GetParam().told);
    }
    Game game(folder);
    EXPECT_EQ(game.Purse().coins, GetParam().later);
    EXPECT_THAT(game.told, IsEmpty());
    std::vector<std::string> contents;
    // Only regular files are read, as opening a pipe that nobody writes to would block.
    for (const std::string& file : Files())
        if (is_regular_file(symlink_status(folder / file)))
            contents.push_back(Read(file));
    // Those oddities remove Purse.slot themselves. In the others the old content must still be in
    // some file, whatever its name.
    if (!std::string(GetParam().name).ends_with("InsteadOfASlot")) {
        EXPECT_THAT(contents, Contains(content));
    }
}

// The two numbers are coins and later. Mode 0300 lets the folder's files be reached by name but
// not listed; 0500 lets them be read but none created or renamed. A pipe without a writer blocks
// and /dev/zero has no end, so a loader that simply read them would hang.
INSTANTIATE_TEST_SUITE_P(
    All, OddSave,
    testing::Values(
        Oddity{"LinkToItself", [](auto& folder) { create_symlink("loop", folder / "loop"); }, {}, 5, 9},
        Oddity{"ClosedFolderInIt",
               [](auto& folder) { create_directory(folder / "mine"), chmod((folder / "mine").c_str(), 0); },
               {},
               5,
               9},
        Oddity{
            "ClosedForeignSlot",
            [](auto& folder) { std::ofstream(folder / "Shop.slot") << "{}", chmod((folder / "Shop.slot").c_str(), 0); },
            {},
            5,
            9},
        Oddity{"LinkInsteadOfASlot",
               [](auto& folder) { remove(folder / "Purse.slot"), create_symlink("Purse.slot", folder / "Purse.slot"); },
               {Distributor::Error::Damaged},
               4,
               9},
        Oddity{"FolderInsteadOfASlot",
               [](auto& folder) { remove(folder / "Purse.slot"), create_directory(folder / "Purse.slot"); },
               {Distributor::Error::Damaged},
               4,
               9},
        Oddity{"PipeInsteadOfASlot",
               [](auto& folder) { remove(folder / "Purse.slot"), mkfifo((folder / "Purse.slot").c_str(), 0600); },
               {Distributor::Error::Damaged},
               4,
               9},
        Oddity{"DeviceInsteadOfASlot",
               [](auto& folder) { remove(folder / "Purse.slot"), create_symlink("/dev/zero", folder / "Purse.slot"); },
               {Distributor::Error::Damaged},
               4,
               9},
        Oddity{"FolderInsteadOfAParcel",
               [](auto& folder) { create_directories(folder / "latest.parcel/mine"); },
               {},
               5,
               9},
        Oddity{"LinkInsteadOfAParcel",
               [](auto& folder) { create_symlink("nowhere", folder / "latest.parcel"); },
               {},
               5,
               9},
        Oddity{
            "FolderInsteadOfABuffer", [](auto& folder) { create_directories(folder / "Purse.buffer/mine"); }, {}, 5, 9},
        Oddity{"ClosedSlot",
               [](auto& folder) { chmod((folder / "Purse.slot").c_str(), 0); },
               {Distributor::Error::Damaged},
               4,
               9},
        Oddity{"ClosedOnlySlot",
               [](auto& folder) { chmod((folder / "Purse.slot").c_str(), 0), remove(folder / "Purse.backup"); },
               {Distributor::Error::NotReadable},
               0,
               5},
        Oddity{
            "ClosedFolder", [](auto& folder) { chmod(folder.c_str(), 0300); }, {Distributor::Error::NotReadable}, 0, 5},
        Oddity{"ReadOnlyFolder",
               [](auto& folder) { chmod(folder.c_str(), 0500); },
               {Distributor::Error::NotWritable, Distributor::Error::None},
               5,
               9}),
    [](const auto& each) { return each.param.name; });

TEST_F(Save, AFullDiskIsToldAndTriedAgain) {
    Game game(folder);
    // Writing to /dev/full fails as on a disk without space, so the link makes the parcel fail
    // before any slot is touched.
    std::filesystem::create_symlink("/dev/full", folder / "latest.parcel.buffer");
    game.Purse().coins.Set(1);
    game.Room("City").level.Set(1);
    game.local->Save(true);
    EXPECT_THAT(game.told, ElementsAre(Distributor::Error::OutOfMemory));
    EXPECT_THAT(Errors(), IsEmpty());
    EXPECT_THAT(Files(), IsEmpty()) << "not even what it was writing with";
    // Quitting saves once more what is still unsaved. The link is gone by now, so this attempt
    // succeeds.
    game.program.OnQuit();
    EXPECT_THAT(game.told, ElementsAre(Distributor::Error::OutOfMemory, Distributor::Error::None));
    EXPECT_THAT(Files(), ElementsAre("Purse.slot", "Room_City.slot"));
}

TEST_F(Save, OneFileThatCantBeReplacedDoesntStopTheOthers) {
    {
        Game game(folder);
        // A directory with the buffer's name keeps Purse.slot from being replaced.
        std::filesystem::create_directory(folder / "Purse.buffer");
        game.Purse().coins.Set(1);
        game.Room("City").level.Set(1);
        game.program.Loop().Run(11);
        EXPECT_THAT(game.told, ElementsAre(Distributor::Error::NotWritable));
        // The parcel stays, because it still holds the purse that didn't reach its own file.
        EXPECT_THAT(Files(), ElementsAre("Purse.buffer", "Room_City.slot", "latest.parcel"));
    }
    Game game(folder);
    // Comes from the parcel, as there is no Purse.slot yet. The short run after it writes the slot
    // and drops the parcel.
    EXPECT_EQ(game.Purse().coins, 1);
    game.program.Loop().Run(1);
    EXPECT_THAT(Files(), Contains("Purse.slot"));
    EXPECT_THAT(Files(), Not(Contains("latest.parcel")));
}

TEST_F(Save, AnotherThreadWritesWhatTheSlotHeldWhenItWasSaved) {
    {
        Game game(folder, true);
        for (int coins = 1; coins <= 100; ++coins) {
            game.Purse().coins.Set(coins);
            game.local->Save(false);
            // Changes the slot while the save begun just before may still be writing. The change
            // must stay out of that save and yet mark the slot for the next one.
            game.Purse().items.GetOrAdd("soap")->Set(coins);
            game.program.Loop().Step(0.01);
        }
        // The last soap was set after the last Save(false), so this call has to make sure that it
        // is written.
        game.local->Save(true);
        EXPECT_FALSE(game.Purse().IsDirty(0));
    }
    Game game(folder);
    EXPECT_EQ(game.Purse().coins, 100);
    EXPECT_EQ(*game.Purse().items["soap"], 100);
    EXPECT_THAT(Errors(), IsEmpty());
}

// Saves as fast as it can and says through the pipe which save is finished.
[[noreturn]] void SaveUntilKilled(const std::filesystem::path& folder, int finished) {
    Game game(folder);
    // Goes on from the loaded number, so the numbers keep rising from one writer to the next.
    for (int coins = game.Purse().coins + 1;; ++coins) {
        game.Purse().items.GetOrAdd("soap")->Set(coins);
        game.Purse().coins.Set(coins);
        game.Room("City").level.Set(coins);
        // Odd numbers are saved with true, even ones with false and a short run of the loop, so
        // that a kill can hit either way.
        game.local->Save(coins % 2);
        if (coins % 2 == 0)
            game.program.Loop().Run(0.05);
        // The child must not return into the test, or it would run the rest of it as a second
        // process. _exit leaves without any cleanup.
        if (write(finished, &coins, sizeof coins) != sizeof coins)
            _exit(1);
    }
}

TEST_F(Save, SurvivesBeingKilledAtAnyMoment) {
    std::mt19937 random(1);
    int last = 0;
    for (int run = 0; run < 150; ++run) {
        int ends[2];
        ASSERT_EQ(pipe(ends), 0);
        const pid_t writer = fork();
        if (writer == 0)
            SaveUntilKilled(folder, ends[1]);
        // While the parent held a writing end, read would not report the end of the pipe after the
        // writer's death, and the loop below would hang.
        close(ends[1]);
        // False at the end of the pipe, where last keeps the number read before.
        const auto readFinished = [&] { return read(ends[0], &last, sizeof last) == sizeof last; };
        // Every other writer dies while it loads or saves for the first time.
        if (run % 2 == 0) {
            ASSERT_TRUE(readFinished());
        }
        usleep(random() % 3'000);
        kill(writer, SIGKILL);
        // Makes sure that the writer is gone before the folder is looked at.
        waitpid(writer, nullptr, 0);
        // Empties the pipe, so last becomes the newest save that was reported as finished.
        while (readFinished()) {
        }
        close(ends[0]);

        Game game(folder);
        ASSERT_THAT(Errors(), IsEmpty()) << "run " << run;
        ASSERT_GE(game.Purse().coins, last) << "run " << run;
        // The writer may die after a save but before reporting it: with 7 reported, 7 or 8 coins
        // are right.
        ASSERT_LE(game.Purse().coins, last + 1) << "run " << run;
        ASSERT_EQ(game.Room("City").level, game.Purse().coins) << "run " << run << ": what changed together";
        // The next writer may die without reporting. If 8 was loaded after a report of 7, it could
        // still save 9, which the old limit of 8 would refuse.
        last = game.Purse().coins;
    }
}

} // namespace
} // namespace Korvane::Persistence
