/*
 * Drives a program through lines of text and checks what they answer, what they throw and what is
 * left on disk. The first tests play a small scene of their own, the later ones the start of the
 * game. A command works on the state the earlier ones left, so the order within a test matters,
 * and waits in frames or seconds stand between an act and its check. Restarts and kills check what
 * the save folder carries from one run into the next.
 */
#include "GameTest.h"

#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Data/Ids/Ids.h"
#include "Game/UI/LoadingScreen.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"

#include <atomic>
#include <fstream>
#include <thread>

using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

// Free spans x 10 to 106 and y 20 to 120. Hidden spans y 300 to 400, inside Lid's 280 to 480, and
// Lid comes later among the kids, so it lies on top. Moving any of them upsets the tests that tap.
struct Content : ContentFolder {
    Content() {
        Write("Scenes/Main.json", R"({"name": "Main", "kids": [
            {"name": "Screen", "at": "fill 0 0 0 0", "Canvas": {}, "kids": [
                {"name": "Free", "box": "toggle", "Toggle": {}, "at": "top-left 10 20 96 100",
                 "kids": [{"icon": "bed"}, {"text": "2/3"}]},
                {"name": "Hidden", "box": "toggle", "Toggle": {}, "at": "top 0 300 96 100"},
                {"name": "Lid", "box": "card", "at": "top 0 280 200 200", "kids": [
                    {"name": "Row", "kids": [{"name": "Label", "text": "first"}]},
                    {"name": "Row", "kids": [{"name": "Label", "text": "second"}]}]}]}]})");
    }
};

class PlaytestTest : public testing::Test {
protected:
    // Members are built in this order and destroyed in reverse, so both folders exist before the
    // playtest takes their paths, and they outlast it.
    Content content;
    ContentFolder player;
    Playtest playtest{{.saveFolder = player.Path() / "", .contentFolders = {content.Path()}}}; // as a shell ends it
};

} // namespace

TEST_F(PlaytestTest, TouchesWhatAPlayerCouldTouch) {
    EXPECT_EQ(playtest.Do("read Screen/Free Toggle.isOn"), Engine::Json(false));
    playtest.Do("tap Screen/Free");
    EXPECT_EQ(playtest.Do("read Screen/Free Toggle.isOn"), Engine::Json(true));
    EXPECT_THAT([&] { playtest.Do("tap Screen/Hidden"); },
                ThrowsMessage<std::logic_error>("'Screen/Lid' covers 'Screen/Hidden'."));
}

TEST_F(PlaytestTest, TapsAPlaceWhateverLiesThere) {
    // Free ends at y 20 + 100 = 120, so 110 hits it and 130 misses. A second hit would switch the
    // toggle off again.
    playtest.Do("tapat 20 110");
    EXPECT_EQ(playtest.Do("read Screen/Free Toggle.isOn"), Engine::Json(true));
    playtest.Do("tapat 20 130");
    EXPECT_EQ(playtest.Do("read Screen/Free Toggle.isOn"), Engine::Json(true));
}

TEST_F(PlaytestTest, RunsAsFastAndAsFinelyAsAsked) {
    const auto now = [](Engine::Clock clock) { return Engine::FrameLoop::Current().Now(clock); };
    const double before = now(Engine::Clock::Scaled);
    const uint64_t frame = Engine::FrameLoop::Current().Frame();
    playtest.Do("timescale 3");
    // 50 frames of 0.02 seconds make 1 second, which a time scale of 3 turns into 3 on the scaled
    // clock. The frame count is not scaled.
    playtest.Do("frames 50 0.02");
    EXPECT_EQ(Engine::FrameLoop::Current().Frame(), frame + 50);
    EXPECT_NEAR(now(Engine::Clock::Scaled) - before, 3, 1e-6);
}

TEST_F(PlaytestTest, KeepsWhatIsHeard) {
    const std::filesystem::path file = std::filesystem::path(player.Path()) / "heard.wav";
    playtest.Do("sound " + file.string());
    playtest.Do("seconds 0.5");
    playtest.Do("sound");
    playtest.Do("seconds 1");
    // Only the 0.5 seconds before the bare "sound" count: 24000 samples for each of two channels,
    // after the 44 bytes of a WAV header. The later second must add nothing.
    EXPECT_EQ(std::filesystem::file_size(file), 44 + 24000 * 2 * sizeof(float));
    // This path leads through heard.wav, which is a file and not a folder.
    EXPECT_THROW(playtest.Do("sound " + (file / "no folder").string()), std::invalid_argument);
}

TEST_F(PlaytestTest, ShowsTheTreeAsJson) {
    const Engine::Json tree = playtest.Do("show Screen/Free");
    EXPECT_EQ(tree.Find("rectangle")->Dump(), "[10.0,20.0,96.0,100.0]");
    EXPECT_EQ(*tree.Find("canBePressed"), Engine::Json(true));
    EXPECT_EQ(*tree.Find("kids")->Items()[1].Find("text"), Engine::Json("2/3"));
}

TEST_F(PlaytestTest, TellsObjectsOfOneNameApart) {
    EXPECT_EQ(playtest.Do("read Screen/Lid/Row/Label Text.text"), Engine::Json("first"));
    // Indexes count from 0, and a name without one means the first match.
    EXPECT_EQ(playtest.Do("read Screen/Lid/Row[1]/Label[0] Text.text"), Engine::Json("second"));
}

TEST_F(PlaytestTest, SaysWhyACommandCantBeCarriedOut) {
    // Each reason is only part of the message. The lambda below needs its parentheses, because the
    // comma in its capture list would otherwise split the macro's arguments.
    for (const auto& [command, reason] : std::initializer_list<std::pair<const char*, const char*>>{
             {"tap Screen/Fre", "Below 'Screen' stand: Free, Hidden, Lid."},
             {"read Screen/Free Toggle.on", "has no field 'on'"},
             {"seconds soon", "'soon' is no number"},
             {"key F13", "no key 'F13'"},
             {"win", "no command 'win'"}})
        EXPECT_THAT(([&, line = command] { playtest.Do(line); }), ThrowsMessage<std::exception>(HasSubstr(reason)));
}

TEST_F(PlaytestTest, StartsAgainOnTheSameSaveFolder) {
    Engine::Program::Part<Engine::Preferences>().Set("Naps", 3);
    playtest.Do("restart");
    EXPECT_EQ(Engine::Program::Part<Engine::Preferences>().Int("Naps"), 3);
    EXPECT_EQ(playtest.Do("read Screen/Free Toggle.isOn"), Engine::Json(false));
}

// Of two files that are written one after the other, the second is never ahead of the first.
TEST_F(PlaytestTest, APowerCutLeavesWhatLayThereAtOneMoment) {
    const std::filesystem::path folder = player.Path();
    const auto numberIn = [&](const char* name) { return std::stoi(Engine::Files::Read(folder / name)); };
    for (int cut = 0; cut < 10; cut++) {
        // Declared before the thread that writes to it, so it still exists when the thread is
        // joined.
        std::atomic<int> written = 0;
        std::jthread writer([&](std::stop_token end) {
            std::error_code failure;
            for (int number = 1; !failure && !end.stop_requested(); written = number++)
                for (const char* const name : {"first", "second"}) {
                    // The temporary stream closes at the end of this statement, so the rename
                    // moves a finished file.
                    std::ofstream(folder / "buffer") << number;
                    if (!failure)
                        rename(folder / "buffer", folder / name, failure);
                }
        });
        // Wait for one whole round, so that both files exist before they are read. A failed round
        // sets the counter too, which keeps this from hanging.
        while (written == 0)
            std::this_thread::yield();
        Engine::Trackable game;
        // Assigning an empty thread asks the running one to stop and joins it, so nothing is
        // written after this listener returns.
        Engine::Program::Current().OnQuit.AddListener(&game, [&] { writer = {}; });
        playtest.Do("kill");
        // Caught between the renames of round 8, the files hold 8 and 7, a difference of 1;
        // between rounds it is 0. A negative number would mean that the second file was taken
        // later than the first.
        EXPECT_THAT(numberIn("first") - numberIn("second"), testing::AnyOf(0, 1));
    }
}

struct StartTest : GameChecks {
    Playtest playtest{{.saveFolder = player.Path()}};
};

TEST_F(StartTest, OpensALocationBehindTheLoadingScreen) {
    playtest.Frames(1);
    EXPECT_TRUE(Engine::Scenes::Current().FindFirst<Game::UI::LoadingScreen>());
    playtest.Seconds(6);
    EXPECT_FALSE(Engine::Scenes::Current().FindFirst<Game::UI::LoadingScreen>());
    EXPECT_TRUE(Engine::Scenes::Current().Find("City"));
}

TEST_F(StartTest, KeepsTheTestersMoneyAndPlace) {
    // The controller is looked up at each call, so the same check also serves after the restart.
    const auto isRich = [] { return Logic<Core::TradeController>().CanPay(std::make_shared<Core::MoneyHard>(150)); };
    playtest.Seconds(6);
    EXPECT_FALSE(isRich());
    playtest.Do("key space");
    playtest.Do("tap TestPanel/Popup/Buttons/Pages/Money/+100 gems");
    EXPECT_TRUE(isRich());
    playtest.Do("tap TestPanel/Popup/Buttons/Tabs/Places");
    playtest.Do("tap TestPanel/Popup/Buttons/Pages/Places/Harbor");
    playtest.Do("restart");
    playtest.Seconds(6);
    EXPECT_TRUE(isRich());
    EXPECT_EQ(Logic<Game::Controller::LocationsController>().CurrentLocation().Value()->Id().Name(), "Harbor");
}

TEST(GameFailureTest, SaysThatALocationCantBeShown) {
    ContentFolder content;
    content.Write("Scenes/City.json", R"({"Moat": {}})");
    Playtest playtest({.contentFolders = {content.Path()}});
    playtest.Seconds(6);
    EXPECT_EQ(playtest.Do("read LoadingScreen/Line Text.text"), Engine::Json("The gate is stuck. Please start again."));
}
