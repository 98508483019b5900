#include "tools/playtest/Playtest.h"

#include "Game/UI/LoadingScreen.h"
#include "engine/device/Preferences.h"
#include "engine/scene/Scene.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using testing::HasSubstr;
using testing::ThrowsMessage;

namespace {

struct Content : ContentFolder {
    Content() {
        Write("Scenes/Main.json", R"({"name": "Main", "kids": [
            {"name": "Screen", "at": "fill 0 0 0 0", "Canvas": {}, "kids": [
                {"name": "Free", "use": "Toggle", "with": {"icon": "bed", "text": "2/3"}, "at": "top-left 10 20 96 100"},
                {"name": "Hidden", "use": "Toggle", "with": {"icon": "bed", "text": ""}, "at": "top 0 300 96 100"},
                {"name": "Lid", "box": "card", "at": "top 0 280 200 200"}]}]})");
    }
};

class PlaytestTest : public testing::Test {
protected:
    Content content;
    ContentFolder player;
    Playtest playtest{{.saveFolder = player.Path(), .contentFolders = {content.Path()}}};
};

} // namespace

TEST_F(PlaytestTest, TouchesWhatAPlayerCouldTouch) {
    EXPECT_EQ(playtest.Do("read Screen/Free Toggle.isOn"), Engine::Json(false));
    playtest.Do("tap Screen/Free");
    EXPECT_EQ(playtest.Do("read Screen/Free Toggle.isOn"), Engine::Json(true));
    EXPECT_THAT([&] { playtest.Do("tap Screen/Hidden"); },
                ThrowsMessage<std::logic_error>("'Screen/Lid' covers 'Screen/Hidden'."));
}

TEST_F(PlaytestTest, ShowsTheTreeAsJson) {
    const Engine::Json tree = playtest.Do("show Screen/Free");
    EXPECT_EQ(tree.Find("rectangle")->Dump(), "[10.0,20.0,96.0,100.0]");
    EXPECT_EQ(*tree.Find("canBePressed"), Engine::Json(true));
    EXPECT_EQ(*tree.Find("kids")->Items()[1].Find("text"), Engine::Json("2/3"));
}

TEST_F(PlaytestTest, SaysWhyACommandCantBeCarriedOut) {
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

TEST(GameTest, OpensALocationBehindTheLoadingScreen) {
    Playtest playtest({});
    playtest.Frames(1);
    EXPECT_TRUE(Engine::Scenes::Current().FindFirst<Game::UI::LoadingScreen>());
    playtest.Seconds(8);
    EXPECT_FALSE(Engine::Scenes::Current().FindFirst<Game::UI::LoadingScreen>());
}
