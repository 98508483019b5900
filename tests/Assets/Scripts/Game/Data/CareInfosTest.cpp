#include "Game/Data/Units/CareInfos.h"

#include "tests/Assets/Scripts/Game/Data/GameData.h"

#include <gmock/gmock.h>

using namespace Game::Data;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(RecoveryInfo, GivesTheModulesOfTheFirstEntryThatCoversAGroup) {
    ContentFolder content;
    content.Write("Resources/Infos/RecoveryInfo.json", R"({"$type": "Game.Data.RecoveryInfo", "groupsRecovery": [
        {"group": "Guests", "recoveryModules": ["Bed"]}, {"group": "GuestsSpecial", "recoveryModules": ["Bathroom"]},
        {"group": "Guards"}]})");
    const GameData data(content);
    const auto info = Engine::Assets::Load<RecoveryInfo>("Infos/RecoveryInfo");
    const auto modules = [&](const char* group) { return info->GetRecoveryModules(*UnitsGroups::TryGet(group)); };
    EXPECT_THAT(modules("GuestsSpecial"), ElementsAre(ModuleIds::TryGet("Bed")));
    EXPECT_THAT(modules("Guards"), IsEmpty());
    EXPECT_THAT(modules("Visitors"), IsEmpty());
}
