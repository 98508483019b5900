// Where the game looks for the player's files, and what it says when it can't begin.
#include "app/Game.h"
#include "app/Options.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using testing::HasSubstr;
using testing::ThrowsMessage;

TEST(Start, FindsThePlayersFilesAlsoWithoutAHome) {
    const std::string home = getenv("HOME") ? getenv("HOME") : "";
    unsetenv("XDG_DATA_HOME");
    for (const char* const given : {"", "somewhere"}) {
        setenv("HOME", given, 1);
        EXPECT_TRUE(App::UsualSaveFolder().is_absolute()) << given;
    }
    setenv("HOME", home.c_str(), 1);
}

// Below ~/.local both lie in one folder.
TEST(Start, KeepsTheResortApartFromTheContent) {
    const ContentFolder content;
    content.Write("Scenes/Main.json", "{}");
    const App::Game game({.contentFolders = {content.Path()}});
    const std::filesystem::path own = Engine::Program::Current().Options().contentFolders.back();
    ASSERT_TRUE(exists(own / "Scenes/Main.json"));
    setenv("XDG_DATA_HOME", (own.string().substr(0, own.string().rfind("/share/")) + "/share").c_str(), 1);
    EXPECT_NE(App::UsualSaveFolder(), own);
    unsetenv("XDG_DATA_HOME");
}

TEST(Start, SaysWhyThereIsNoSaveFolder) {
    const ContentFolder player;
    player.Write("letter", "");
    std::filesystem::create_symlink("/disk/that/is/gone", player / "link");
    const std::pair<std::string, const char*> cases[] = {{"link", "a link to '/disk/that/is/gone'"},
                                                         {"link/resort/", "a link to '/disk/that/is/gone'"},
                                                         {"letter", "letter' is a file"},
                                                         {std::string(300, 'x'), "no folder can be made in"}};
    for (const auto& [folder, words] : cases)
        EXPECT_THAT([&] { App::Game({.saveFolder = player / folder}); },
                    ThrowsMessage<std::runtime_error>(HasSubstr(words)));
}

TEST(Start, SaysWhatIsWrong) {
    const auto start = [](const char* scene, const char* settings) {
        const ContentFolder content;
        content.Write("Scenes/Main.json", scene);
        const App::Game game({.contentFolders = {content.Path()}, .settings = settings});
    };
    EXPECT_THAT([&] { start("{}", "{\n\"saves\": plain}"); },
                ThrowsMessage<std::runtime_error>(HasSubstr("the settings:2: ")));
    for (const char* const asked : {"lessons", "notices"}) // in the middle of the game
        EXPECT_THAT([&] { start("{}", (std::string("{\"") + asked + "\": \"yes\"}").c_str()); },
                    ThrowsMessage<std::runtime_error>(HasSubstr(std::string("the settings.") + asked)));
    EXPECT_THAT([&] { start(R"({"Moat": {}})", ""); }, ThrowsMessage<std::runtime_error>(HasSubstr("Moat")));
}
