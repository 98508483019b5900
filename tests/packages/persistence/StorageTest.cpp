/*
 * Checks the storage mostly without files: how names become keys and file stems, when distributors
 * load and save, how migrators lift slots, and what slots say about themselves. A FakeDistributor
 * writes its calls into a list owned by the test, so their order can be compared. The StorageTest
 * cases first call InitBegin, add slots or distributors and close with InitEnd, then work with the
 * storage's state. Two tests use a LocalDistributor on a folder instead, to see how files are
 * written and dated.
 */
#include "engine/device/Files.h"
#include "packages/helpers/Reactive/ReactiveBase.h"
#include "packages/persistence/NameUtility.h"
#include "packages/persistence/RegisterPersistence.h"
#include "packages/persistence/VersionMigrator.h"
#include "tests/ContentFolder.h"
#include "tests/packages/persistence/TestSlots.h"

#include <chrono>
#include <gmock/gmock.h>

namespace Korvane::Persistence {
namespace {

using testing::ElementsAre;

TEST(NameUtility, ConnectsClassesSlotsAndFiles) {
    // The key is the name, or the shortened type where the name is blank. The stem joins type and
    // key but says it only once when both are the same, as in "Trade".
    const struct {
        const char *type, *name, *key, *stem;
    } cases[] = {
        {"Game.Data.TradeSlot", "", "Trade", "Trade"},
        {"LocationTimeSlot", "CityTime", "CityTime", "LocationTime_CityTime"},
        {"LocationSlot", "City_2", "City_2", "Location_City_2"},
        {"SlotMachineSlot", " ", "Machine", "Machine"},
    };
    for (const auto& [type, name, key, stem] : cases) {
        EXPECT_EQ(NameUtility::UnifySlot(type, name), key);
        EXPECT_EQ(NameUtility::GetFullName(type, key), stem);
        // The split is at the first separator: "Location_City_2" gives "Location" and "City_2", so
        // a name may contain further ones.
        EXPECT_EQ(NameUtility::SeparateFullName(stem), std::pair(NameUtility::UnifyType(type), std::string(key)));
    }
    EXPECT_EQ(NameUtility::GetFullName("LocationSlot", "City_2", '.'), "Location.City_2");
    EXPECT_THAT(NameUtility::SeparateFullName("Location.City_2", '.'), testing::Pair("Location", "City_2"));
}

// Writes down what it is asked to do, and fails to save as often as it is told.
struct FakeDistributor : Distributor {
    FakeDistributor(bool isPrimary, std::vector<std::string>& log) : Distributor(1), isPrimary(isPrimary), log(log) {}

    bool IsPrimary() const override { return isPrimary; }
    void Load() override { log.push_back("load"); }
    void DeleteSaved() override {}
    Engine::Task<> SaveAsync(bool) override {
        // Logged before the failure, so failed attempts count in the list too.
        log.push_back("save");
        if (failures-- > 0)
            throw std::runtime_error("no luck");
        // Makes the function a coroutine, so the exception above goes into the task and isn't
        // thrown straight at the caller.
        co_return;
    }

    bool isPrimary;
    int failures = 0;
    std::vector<std::string>& log;
};

struct StorageTest : testing::Test {
    Engine::Program program;
    Engine::Trackable listener;
    std::shared_ptr<Storage> storage = Engine::Make<Storage>();
    std::vector<std::string> log;
};

TEST_F(StorageTest, IsInitializedBetweenLoadingAndTheFirstSave) {
    storage->OnInitialized().AddListener(&listener, [&] {
        EXPECT_TRUE(storage->GetState()->Get<PurseSlot>());
        log.push_back("initialized");
    });
    storage->InitBegin().AddSlot<PurseSlot>().AddDistributor(Engine::Make<FakeDistributor>(true, log)).InitEnd();
    // All three steps happen within InitEnd, as no loop is run here.
    EXPECT_THAT(log, ElementsAre("load", "initialized", "save"));
    EXPECT_THROW(storage->InitBegin(), std::logic_error);
}

TEST_F(StorageTest, AdoptsTheFirstPrimaryStateOnly) {
    std::vector<std::string> others;
    size_t states = 0;
    storage->OnStatesChanged.AddListener(&listener, [&](const std::vector<State*>& all) { states = all.size(); });
    // The first distributor isn't primary and the third comes after a primary one, so only the
    // second is adopted. All three load, which gives three states.
    storage->InitBegin()
        .AddDistributor(Engine::Make<FakeDistributor>(false, others))
        .AddDistributor(Engine::Make<FakeDistributor>(true, log))
        .AddDistributor(Engine::Make<FakeDistributor>(true, others))
        .InitEnd();
    // One save comes with InitEnd and one after the interval of 1 that the fake passes to
    // Distributor; 1.5 ends before a third.
    program.Loop().Run(1.5);
    EXPECT_THAT(log, ElementsAre("load", "save", "save"));
    EXPECT_THAT(others, ElementsAre("load", "load")) << "what isn't adopted is never written";
    EXPECT_EQ(states, 3u);
}

TEST_F(StorageTest, SavingGoesOnAfterAFailureWithoutLoadingAgain) {
    const auto distributor = Engine::Make<FakeDistributor>(true, log);
    distributor->failures = 2;
    storage->InitBegin().AddDistributor(distributor).InitEnd();
    // The saves at the start and after 1 fail, the one after 2 succeeds. That makes three attempts
    // within 2.5, and still a single load.
    program.Loop().Run(2.5);
    EXPECT_THAT(log, ElementsAre("load", "save", "save", "save"));
}

TEST(StorageAsset, SaysHowTheFilesAreWritten) {
    const ContentFolder content;
    content.Write("Resources/Storage.json",
                  R"({"$type": "Korvane.Persistence.Storage", "securityKey": "secret", "security": "Never"})");
    Engine::ProgramOptions options = content.Options();
    options.saveFolder = content.Path();
    Engine::Program program(options);
    // Has to precede the loading, because the asset names its class in "$type".
    RegisterPersistence();
    const auto storage = std::dynamic_pointer_cast<Storage>(Engine::Assets::Load<Engine::Asset>("Storage"));
    ASSERT_TRUE(storage);
    const auto local = Engine::Make<LocalDistributor>(10);
    storage->InitBegin().AddSlot<PurseSlot>().AddDistributor(local).InitEnd();
    storage->GetState()->Get<PurseSlot>()->coins.Set(1);
    local->Save(true);
    // The plain brace shows that "Never" counts even though a key is given.
    EXPECT_EQ(Engine::Files::Read(content.Path() / "Purse.slot").front(), '{');
}

TEST(StateTest, KnowsWhenItsFilesWereChanged) {
    using namespace std::chrono;
    const ContentFolder content;
    content.Write("Purse.slot", R"({"Coins": 1})");
    last_write_time(content.Path() / "Purse.slot", file_clock::from_sys(sys_seconds(sys_days(2020y / 5 / 1)) + 12h));
    // The program's clock starts in 2000 and the file is dated 2020, so the time expected below
    // can only come from the file.
    const Engine::Program program({.saveFolder = content.Path(), .startDate = Engine::DateTime(2000, 1, 1).Ticks()});
    const auto storage = Engine::Make<Storage>();
    storage->InitBegin().AddSlot<PurseSlot>().AddDistributor(Engine::Make<LocalDistributor>(10)).InitEnd();
    EXPECT_EQ(storage->GetState()->changeTime.ToUtc(), Engine::DateTime(2020, 5, 1, 12));
}

// From version 2 on a coin is worth ten.
struct DearerCoins : VersionMigrator {
    // The version a slot must have to be lifted, and the key under which Migrators() holds the
    // migrator.
    int FromVersion() const override { return 1; }
    void Modify(Slot& slot) override {
        // A slot of another class keeps its values, though its version rises all the same.
        if (auto* const purse = dynamic_cast<PurseSlot*>(&slot))
            purse->coins.Set(purse->coins / 10);
    }
};

TEST_F(StorageTest, MigratorsLiftTheSlotsOfTheirVersionOnly) {
    const auto distributor = Engine::Make<FakeDistributor>(true, log);
    storage->InitBegin().AddSlot<PurseSlot>().AddNamedSlot<RoomSlot>().AddDistributor(distributor);
    storage->AddMigrator(std::make_shared<DearerCoins>()).InitEnd();
    // A second migrator from the same version is refused, even after InitEnd.
    EXPECT_THROW(storage->AddMigrator(std::make_shared<DearerCoins>()), std::invalid_argument);
    State& state = *storage->GetState();
    const auto purse = state.Get<PurseSlot>();
    const auto room = state.Get<RoomSlot>("City"), oldRoom = state.Get<RoomSlot>("Harbor");
    purse->coins.Set(50);
    // Puts two slots back to version 1 by hand, while room keeps 0 and must be passed over. With
    // the dirty marks removed, a mark found later can only come from the migration.
    purse->version = oldRoom->version = 1;
    purse->UnsetDirty(0);
    oldRoom->UnsetDirty(0);
    storage->Migrators().at(1)->Migrate(state);
    // 50 coins of version 1 become 50 / 10 = 5.
    EXPECT_EQ(purse->coins, 5);
    EXPECT_EQ(purse->version, 2);
    EXPECT_TRUE(purse->IsDirty(0));
    EXPECT_EQ(oldRoom->version, 2);
    EXPECT_TRUE(oldRoom->IsDirty(0)) << "its new version is saved, though nothing else has changed";
    EXPECT_EQ(room->version, 0);
    EXPECT_FALSE(room->IsDirty(0));
}

TEST_F(StorageTest, MigratorsLeaveNewSlotsAlone) {
    // Gives the storage version 2 before it makes any slot. New slots start with that version, so
    // the migrator from version 1 finds nothing to lift.
    Engine::FromJson(*storage, Engine::Json::Object{{"version", 2}}, Engine::Form::Authored);
    storage->InitBegin().AddSlot<PurseSlot>().AddDistributor(Engine::Make<FakeDistributor>(true, log));
    storage->AddMigrator(std::make_shared<DearerCoins>()).InitEnd();
    const auto purse = storage->GetState()->Get<PurseSlot>();
    purse->coins.Set(50);
    storage->Migrators().at(1)->Migrate(*storage->GetState());
    EXPECT_EQ(purse->coins, 50);
    EXPECT_EQ(purse->version, 2);
}

struct Owner : Helpers::ReactiveBase<Owner> {
    // Watching the field lets a change of age travel up to the slot that holds the owner.
    Owner() { WatchFields(age); }
    Helpers::ReactiveValue<int> age;
    static void Describe(Engine::Description<Owner>& d) { d.Saved("Age", &Owner::age); }
};

struct HouseSlot : Slot {
    std::shared_ptr<Owner> owner = Engine::Make<Owner>();
    static void Describe(Engine::Description<HouseSlot>& d) {
        d.Bases<Slot>();
        d.Saved("Owner", &HouseSlot::owner);
    }
};

TEST_F(StorageTest, ARecordBehindAPointerMarksItsSlot) {
    storage->InitBegin().AddSlot<HouseSlot>().AddDistributor(Engine::Make<FakeDistributor>(true, log)).InitEnd();
    const auto house = storage->GetState()->Get<HouseSlot>();
    // Changes a value two levels below the slot, with a shared pointer in between; the slot itself
    // isn't touched.
    house->owner->age.Set(40);
    EXPECT_TRUE(house->IsDirty(0));
}

TEST_F(StorageTest, SlotsSayWhatTheySave) {
    // Before the initialization there is no slot to give, and the answer is empty rather than an
    // exception.
    EXPECT_FALSE(storage->Get<RoomSlot>("City"));
    storage->InitBegin().AddSlot<PurseSlot>().AddNamedSlot<RoomSlot>();
    storage->AddDistributor(Engine::Make<FakeDistributor>(true, log)).InitEnd();
    const auto purse = storage->Get<PurseSlot>();
    purse->coins.Set(5);
    purse->items.GetOrAdd("soap")->Set(0.5);
    EXPECT_EQ(purse->ToString(), R"(PurseSlot:Purse={Coins=5;Items={"soap":0.5};Days=[]})");
    EXPECT_EQ(storage->Get<RoomSlot>("City"), storage->GetState()->Get<RoomSlot>("City"));
    // The factory makes a separate slot with its default level and doesn't put it into the state.
    EXPECT_EQ(storage->GetSlotsFactory().Create<RoomSlot>("City")->ToString(), "RoomSlot:City={Level=0}");
}

TEST_F(StorageTest, UnknownKindsGiveNoSlot) {
    storage->InitBegin().AddDistributor(Engine::Make<FakeDistributor>(true, log)).InitEnd();
    // Drops the entries of the initialization, so that the two expected below are the only ones.
    Engine::Log::Clear();
    EXPECT_FALSE(storage->GetState()->Get<RoomSlot>("City"));
    ASSERT_EQ(Engine::Log::Entries().size(), 2u);
    EXPECT_EQ(Engine::Log::Entries()[0].text,
              "Room is not registered as named Slot in Korvane.Persistence.SlotsFactory");
    EXPECT_EQ(Engine::Log::Entries()[1].text, "Slot (Korvane.Persistence.RoomSlot)City cannot be created");
}

TEST_F(StorageTest, ResetPutsNewSlotsInPlace) {
    storage->InitBegin().AddSlot<PurseSlot>().AddNamedSlot<RoomSlot>();
    storage->AddDistributor(Engine::Make<FakeDistributor>(true, log)).InitEnd();
    State& state = *storage->GetState();
    state.Get<RoomSlot>("City")->level.Set(3);
    state.Reset(DataPriority::User);
    // Fetched from the state anew after each step, since Reset puts another slot under the same
    // name.
    EXPECT_EQ(state.Get<RoomSlot>("City")->level, 0);
    EXPECT_EQ(state.Get<RoomSlot>("City")->Name(), "City");
    // Asked with 7 instead of the 0 used in the other tests: the new slot counts as dirty for that
    // number too.
    EXPECT_TRUE(state.Get<RoomSlot>("City")->IsDirty(7));
}

} // namespace
} // namespace Korvane::Persistence
