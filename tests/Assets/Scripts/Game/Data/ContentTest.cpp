#include "Core/RegisterCore.h"
#include "Game/Data/ContentCheck.h"
#include "tests/Assets/Scripts/Game/Data/GameData.h"

#include <gmock/gmock.h>

TEST(Content, HasNoMistakes) {
    const ContentFolder content;
    const GameData data(content);
    Core::RegisterCore();
    EXPECT_THAT(Game::Data::CheckContent(), testing::IsEmpty());
}
