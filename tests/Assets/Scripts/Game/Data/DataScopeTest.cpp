#include "Game/Data/DataScope.h"

#include "Core/RegisterCore.h"
#include "Core/Trade/TradeSlot.h"
#include "Game/Data/Bonuses/BonusesSlot.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Locations/LocationsSlot.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "engine/device/Files.h"
#include "engine/scene/Scene.h"
#include "packages/persistence/Storage.h"
#include "tests/Assets/Scripts/Game/Data/GameData.h"

#include <gmock/gmock.h>

namespace Game::Data {

using testing::IsSupersetOf;

// A run of the game's data on the save folder of the test.
struct GameRun {
    explicit GameRun(const ContentFolder& content) : data(content, R"({"autosavePeriod": 5, "saves": "plain"})") {
        Core::RegisterCore();
        content.Write("Scenes/Main.json", R"({"name": "Main", "kids": [{"name": "Data", "DataScope": {}}]})");
        Engine::Scenes::Current().Load("Main").Forget();
        scope = &Engine::Scenes::Current().FindFirst<DataScope>()->Container();
    }
    template <class TSlot>
    TSlot& Slot(const std::string& name = "") {
        return *scope->Get<Korvane::Persistence::Storage>().GetState()->Get<TSlot>(name);
    }

    GameData data;
    Engine::Scope* scope;
};

TEST(DataScopeTest, KnowsTheInfos) {
    const ContentFolder content;
    GameRun run(content);
    EXPECT_EQ(&run.scope->Get<UnitsInfo>(), Engine::Assets::Load<UnitsInfo>("Infos/UnitsInfo").get());
    EXPECT_THAT(run.scope->All<Korvane::Helpers::RemoteData>(), IsSupersetOf({&run.scope->Get<UnitsInfo>()}));
    EXPECT_EQ(run.Slot<LocationSlot>("City").Serving(), ItemIds::All().front());
}

TEST(DataScopeTest, KeepsWhatThePlayerHas) {
    const ContentFolder content;
    {
        GameRun run(content);
        run.Slot<LocationsSlot>().TryOwnLocation(*LocationIds::TryGet("Harbor"));
        run.Slot<Core::TradeSlot>().GetMoney("Hard").Set(7);
        LocationSlot& slot = run.Slot<LocationSlot>("Harbor");
        slot.moduleParams.GetOrAdd({ModuleIds::TryGet("Bed"), 2})->GetOrAdd(ParamIds::Level())->Set(3);
        slot.AddItem(*ItemIds::TryGet("Cloth"));
        const auto guest = slot.units.GetOrAdd({UnitIds::TryGet("Guest"), 1});
        guest->Get(ParamIds::TryGet("Food"), 60);
        run.Slot<LocationTimeSlot>("HarborTime").time.Set(Engine::DateTime(1, 1, 2));
        run.data.program.Loop().Run(6);

        // Later changes, one for each way to make one.
        guest->Get(ParamIds::TryGet("Food"), 0)->Set(59.5);
        run.data.program.Loop().Run(6);
        EXPECT_FALSE(slot.IsDirty(0));
        guest->SetModule({ModuleIds::TryGet("Infirmary"), 0}, Engine::DateTime(1, 1, 3));
        EXPECT_TRUE(slot.IsDirty(0));
        run.data.program.Loop().Run(6);
        EXPECT_TRUE(slot.TrySaveMode("Show"));
        EXPECT_TRUE(slot.IsDirty(0));
        run.data.program.Loop().Run(6);
    }
    const auto saved =
        Engine::Json::Parse(Engine::Files::Read(content.Path() / "saves/Location_Harbor.slot"), "the slot's file");
    EXPECT_EQ(saved.Find("Units")->Dump(),
              R"({"Guest_1":{"EnterTime":"0001-01-01T00:00:00","module":"Infirmary","moduleExpiration":)"
              R"("0001-01-03T00:00:00","params":{"Food":59.5},"isRecruits":false}})");

    GameRun run(content);
    EXPECT_TRUE(run.Slot<LocationsSlot>().IsOwnedLocation(*LocationIds::TryGet("Harbor")));
    EXPECT_EQ(run.Slot<Core::TradeSlot>().GetMoney("Hard").Value(), 7);
    LocationSlot& slot = run.Slot<LocationSlot>("Harbor");
    const auto bed = slot.moduleParams[{ModuleIds::TryGet("Bed"), 2}];
    EXPECT_EQ(bed->GetOrAdd(ParamIds::Level())->Value(), 3);
    EXPECT_EQ(slot.Count(*ItemIds::TryGet("Cloth")), 1);
    EXPECT_EQ(slot.ModeName(), "Show");
    const auto guest = slot.units[{UnitIds::TryGet("Guest"), 1}];
    EXPECT_EQ(guest->Get(ParamIds::TryGet("Food"), 0)->Value(), 59.5);
    EXPECT_TRUE(guest->HasModule() && guest->HasModuleExpiration());
    EXPECT_EQ(run.Slot<LocationTimeSlot>("HarborTime").time.Value(), Engine::DateTime(1, 1, 2));
}

} // namespace Game::Data
