#include "Game/Data/ContentCheck.h"
#include "Game/Data/RegisterClasses.h"

#include "engine/device/RegisterDevice.h"
#include "engine/runtime/Program.h"
#include "packages/persistence/RegisterPersistence.h"

#include <gmock/gmock.h>

TEST(Content, HasNoMistakes) {
    Engine::Program program({.contentFolders = {PROJECT_ROOT "/Assets"}});
    Engine::RegisterDevice();
    Korvane::Persistence::RegisterPersistence();
    Game::Data::RegisterClasses();
    EXPECT_THAT(Game::Data::CheckContent(), testing::IsEmpty());
}
