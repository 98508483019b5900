// Where the game looks for the player's files.
#include "app/Options.h"

#include <gmock/gmock.h>

TEST(Start, FindsThePlayersFilesAlsoWithoutAHome) {
    const std::string home = getenv("HOME") ? getenv("HOME") : "";
    unsetenv("XDG_DATA_HOME");
    for (const char* const given : {"", "somewhere"}) {
        setenv("HOME", given, 1);
        EXPECT_TRUE(App::UsualSaveFolder().is_absolute()) << given;
    }
    setenv("HOME", home.c_str(), 1);
}
