#include "Game/Data/Ids/Descriptors.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/RegisterClasses.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"

#include "engine/device/RegisterDevice.h"

#include <gmock/gmock.h>

using namespace Game::Data;

TEST(Content, Loads) {
    Engine::Program program({.contentFolders = {PROJECT_ROOT "/Assets"}});
    Engine::RegisterDevice();
    RegisterClasses();
    const auto params = Engine::Assets::Load<ParamsInfo>("Infos/ParamsInfo");
    const auto units = Engine::Assets::Load<UnitsInfo>("Infos/UnitsInfo");
    const auto modules = Engine::Assets::Load<ModulesInfo>("Infos/ModulesInfo");
    const auto locations = Engine::Assets::Load<LocationsInfo>("Infos/LocationsInfo");
    LocationId* const city = locations->InitialLocationId();
    EXPECT_EQ(city->Name(), "City");
    EXPECT_EQ(units->Get(city, *UnitsGroups::TryGet("Guests")).size(), 2u);
    const auto rooms = modules->TryGet(city, ModuleIds::TryGet("Rooms"), 7);
    ASSERT_TRUE(rooms);
    EXPECT_EQ(rooms->grades.size(), 3u);
    EXPECT_EQ(rooms->GetGrade(0).grading.TryGet(ParamIds::MoneySoft())->value, -100);
    EXPECT_EQ(params->TryGet(ParamIds::MoneySoft())->FormatLabel(12345),
              "<sprite color=#FFFFFF name=money_soft> 12.3K");
}
