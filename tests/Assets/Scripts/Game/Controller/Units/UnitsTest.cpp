#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"

#include "Core/Messenger/BroadcastMessenger.h"
#include "Core/RegisterCore.h"
#include "Core/Time/TimeController.h"
#include "Core/Time/TimeSlot.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/RegisterClasses.h"
#include "Game/Data/Schedule/ScheduleInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "Game/Data/Units/UnitsSlot.h"
#include "engine/device/RegisterDevice.h"
#include "engine/runtime/Scope.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::Controller;
using Engine::TimeSpan;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr char UnitsTable[] = "location\tunit\tinitial\tmax\tdays\thours\tprobability\tpassive\tenter\texit\tstay\n"
                              "\t\t\t\t\t\t\t\tMoneySoft\tMoneySoft\tMoneyGeneration\tHp\n"
                              "City\tGuest\t0\t10\t2\t4\t1\t\t50\t200\t3\t100\n"
                              "City\tGuestSpecial\t0\t2\t3\t6\t1\t\t100\t400\t\t150\n"
                              "City\tVisitor\t0\t6\t1\t0\t0\n"
                              "City\tGuard\t2\t6\tendless\t0\t0\t\t\t\t-2\t200\n"
                              "City\tTrainer\t1\t1\tendless\t0\t0\t\t\t\t-3\t100\n";

constexpr char ModulesTable[] = "location\tmodule\tbefore\t\tgrading\tafter\n"
                                "\t\tStaffCapacity\tGuestsCapacity\tMoneySoft_cost\tGuestsCapacity\n"
                                "City\tRoot\t3\t2\n"
                                "City\tRooms\t\t\t100\t1\n"
                                "\t\t\t\t400\t5\n"
                                "City\tSector\t\t\t\t8\n"
                                "City\tTraining\t\t\t100\t\n";

constexpr char LocationsTable[] =
    "location\tmoneyInitial\tbaseIncome\tguestsPeriodSec\tgroupMin\tgroupMax\tpricesMultiplier\trequire\tnote\tlisted\n"
    "\t\t\t\t\t\t\tGuestsExits\n"
    "City\t1000\t10\t120\t1\t2\t1\t0\t\ttrue\n";

Data::UnitId* Kind(std::string_view name) {
    return Data::UnitIds::TryGet(name);
}
Data::UnitsGroup* Group(std::string_view name) {
    return Data::UnitsGroups::TryGet(name);
}
Data::ParamId* Param(std::string_view name) {
    return Data::ParamIds::TryGet(name);
}

// One location without a scene. Its modules aren't known before Open.
struct Place {
    explicit Place(const Engine::Json& saved = Engine::Json::Object())
        : location(Build(saved)), units(scope.Get<UnitsController>()) {}

    LocationController& Build(const Engine::Json& saved) {
        Engine::FromJson(*slot, saved);
        slot->SetTimeSlot(Engine::Make<Data::LocationTimeSlot>());
        slot->Reinit();
        unitsInfo->unitsHomeModuleOwned = {Kind("Trainer")};

        const auto row = locations->All().front();
        scope.Instance(locations);
        scope.Instance(unitsInfo);
        scope.Instance(Engine::Assets::Load<Data::ParamsInfo>("Infos/ParamsInfo"));
        scope.Instance(Engine::Assets::Load<Data::ModulesInfo>("Infos/ModulesInfo"));
        scope.Instance(Engine::Assets::Load<Data::ScheduleInfo>("Infos/ScheduleInfo"));
        scope.Instance(Engine::Assets::Load<Data::NecessitiesInfo>("Infos/NecessitiesInfo"));
        scope.Instance(Engine::Make<Core::TimeController>(timeInfo, *timeSlot));
        scope.Instance(slot);
        scope.Instance(unitsSlot);
        scope.Instance(row);
        scope.Instance(*row->id);
        scope.Single<RootModuleController, ModuleController, IParamsContainer>();
        scope.Single<LocationController>();
        scope.Single<Core::BroadcastMessenger<Data::GameMessage>, Core::IMessageSender<Data::GameMessage>,
                     Core::IMessageReceiver<Data::GameMessage>>();
        scope.EntryPoint<ScheduleController>();
        scope.EntryPoint<UnitsController>();
        scope.Start();
        scope.Get<LocationController>().SetActive(true);
        return scope.Get<LocationController>();
    }

    Place& Open() {
        for (const char* const module : {"Rooms", "Sector", "Training"})
            location.Register({Data::ModuleIds::TryGet(module), 0}, nullptr, {});
        location.RootModule().PostInit();
        for (ModuleController* const module : location.Modules())
            module->PostInit();
        location.FinishRegistration();
        return *this;
    }

    UnitController& Enter(std::string_view kind, bool persist) {
        units.Add(Kind(kind), persist);
        return *units.Get(Kind(kind)).back();
    }
    void Pass(TimeSpan time) {
        slot->Time().Set(slot->Time().Value() + time);
        scope.Get<ScheduleController>().OnTimeChanged(time);
    }
    double operator[](std::string_view param) { return *location.RootModule().TryGetParam(Param(param)); }
    std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (const UnitController* const unit : units.All())
            names.push_back(unit->Descriptor().ToString());
        return names;
    }

    std::shared_ptr<Data::LocationsInfo> locations = Engine::Assets::Load<Data::LocationsInfo>("Infos/LocationsInfo");
    std::shared_ptr<Data::UnitsInfo> unitsInfo = Engine::Assets::Load<Data::UnitsInfo>("Infos/UnitsInfo");
    Core::TimeInfo timeInfo;
    std::shared_ptr<Core::TimeSlot> timeSlot = Engine::Make<Core::TimeSlot>();
    std::shared_ptr<Data::LocationSlot> slot = Engine::Make<Data::LocationSlot>();
    std::shared_ptr<Data::UnitsSlot> unitsSlot = Engine::Make<Data::UnitsSlot>();
    Engine::Scope scope;
    LocationController& location;
    UnitsController& units;
};

class Units : public testing::Test {
protected:
    Units() {
        content.Write("Tables/units.tsv", UnitsTable);
        content.Write("Tables/modules.tsv", ModulesTable);
        content.Write("Tables/locations.tsv", LocationsTable);
        Engine::RegisterDevice();
        Core::RegisterCore();
        Data::RegisterClasses();
        Engine::Class::Register<Data::LocationSlot>();
    }

    ContentFolder content;
    Engine::Program program{{.contentFolders = {content.Path(), PROJECT_ROOT "/Assets"}}};
};

} // namespace

TEST_F(Units, PayWhenTheyEnterAndLeave) {
    Place place;
    place.Open();
    std::vector<std::string> events;
    const auto note = [&](const char* what) { return [&events, what] { events.push_back(what); }; };
    place.units.OnUnitAdded.AddListener(&place.units, note("added"));
    place.units.OnUnitPersisted.AddListener(&place.units, note("persisted"));
    place.units.OnUnitPresented.AddListener(&place.units, note("presented"));
    place.units.OnUnitWillRemove.AddListener(&place.units, note("leaves"));
    place.units.OnUnitRemoved.AddListener(&place.units, note("left"));
    place.scope.Get<Core::IMessageReceiver<Data::GameMessage>>().Listen(
        {&place.units, [&](const Data::GameMessage& message) { events.push_back(message.TitleText()); }});
    const double income = place["MoneyGeneration"];

    UnitController& guest = place.Enter("Guest", false);
    EXPECT_EQ(place["GuestsCount"], 0);
    EXPECT_EQ(place.units.GetCountAll(Group("Guests")), 1);
    EXPECT_TRUE(place.units.IsRuntimeOnly(guest));

    place.Pass(TimeSpan(1, 0, 0));
    place.units.Persist(guest);
    place.units.Persist(guest);
    EXPECT_EQ(place["MoneySoft"], 1050);
    EXPECT_EQ(place["MoneyGeneration"], income + 3);
    EXPECT_EQ(place["GuestsCount"], 1);
    EXPECT_EQ(guest.State()->EnterTime(), place.slot->Time().Value());
    EXPECT_TRUE(place.slot->units.Contains(guest.Descriptor()));

    const Data::ParamEffect half{Param("MoneySoft"), false, 0.5}, quarter{Param("MoneySoft"), false, 0.25};
    place.units.AddExitRate(half);
    place.units.AddExitRate(quarter);
    place.units.Remove(guest);
    EXPECT_EQ(place["MoneySoft"], 1050 + 350);
    EXPECT_EQ(place["MoneyGeneration"], income);
    EXPECT_EQ(place["GuestsCount"], 0);
    EXPECT_EQ(place["GuestsExits"], 1);
    EXPECT_FALSE(place.slot->units.Contains({Kind("Guest"), 0}));
    EXPECT_THAT(events, ElementsAre("added", "+50", "persisted", "presented", "leaves", "+350", "persisted", "left"));

    // Recruits leave without paying, the dead without being counted.
    place.units.RemoveExitRate(half);
    place.units.RemoveExitRate(quarter);
    UnitController& recruit = place.Enter("Guest", true);
    recruit.State()->SetRecruit(true);
    place.units.Remove(recruit);
    EXPECT_EQ(place["MoneySoft"], 1400);
    EXPECT_EQ(place["GuestsExits"], 2);
    place.units.Remove(place.Enter("Guest", true), true, true);
    EXPECT_EQ(place["MoneySoft"], 1600);
    EXPECT_EQ(place["GuestsExits"], 2);
    // Who only came by leaves no trace.
    place.units.Remove(place.Enter("Guest", false));
    EXPECT_EQ(place["MoneySoft"], 1600);
    EXPECT_EQ(place.units.GetCountAll(Group("Guests")), 0);
}

TEST_F(Units, CountForAllGroupsAbove) {
    Place place;
    place.Open();
    place.Enter("Guest", true);
    UnitController& special = place.Enter("GuestSpecial", true);
    EXPECT_EQ(place.units.GetCountPersistent(Group("GuestsSpecial")), 1);
    EXPECT_EQ(place.units.GetCountPersistent(Group("Guests")), 2);
    place.units.Remove(special);
    EXPECT_EQ(place.units.GetCountPersistent(Group("Guests")), 1);
    EXPECT_EQ(place["GuestsSpecialExits"], 1);
    EXPECT_EQ(place["GuestsExits"], 1);
    place.units.AddExitsCount(Kind("GuestSpecial"), 4);
    EXPECT_EQ(place["GuestsExits"], 5);
}

TEST_F(Units, NeedRoom) {
    Place place;
    place.Open();
    const auto rest = [&](const char* kind) {
        return place.units.GetCapacityRest(*place.unitsInfo->TryGet(&place.location.Id(), Kind(kind)));
    };
    // The sector stands from the start; the rooms could be built up.
    EXPECT_EQ(place.units.GetCapacity(Group("Guests")), 2 + 8);
    EXPECT_EQ(*place.units.TryGetCapacityMax(Group("Guests")), 5 + 8);
    EXPECT_EQ(rest("Guest"), 10);
    EXPECT_EQ(rest("GuestSpecial"), 10);
    EXPECT_EQ(rest("Visitor"), 6);
    place.Enter("Guest", false);
    EXPECT_EQ(rest("Guest"), 9);
    EXPECT_EQ(rest("GuestSpecial"), 10);

    EXPECT_EQ(place.units.GetCapacity(Group("Visitors")), 0);
    EXPECT_FALSE(place.units.TryGetCapacity(Group("Visitors")));
    EXPECT_TRUE(place.units.TryGetCapacity(Group("Visitors"), true));
    EXPECT_EQ(place.units.GetCapacityIsolated(Group("Guests")), 10);
}

TEST_F(Units, AreTheSameAfterARestart) {
    Place place;
    EXPECT_THAT(place.Names(), IsEmpty());
    place.Open();
    EXPECT_THAT(place.Names(), ElementsAre("Guard", "Guard_1"));
    EXPECT_EQ(place.units.GetCountAll(Kind("Guard")), 2);

    // The trainer comes with his room.
    place.location.TryGet({Data::ModuleIds::TryGet("Training"), 0})->Upgrade();
    EXPECT_THAT(place.Names(), ElementsAre("Guard", "Guard_1", "Trainer"));

    UnitController& guest = place.Enter("Guest", false);
    place.units.Persist(guest);
    place.slot->UnsetDirty(0);
    guest.TryGetParam(Param("Food"))->Set(12.5);
    EXPECT_TRUE(place.slot->IsDirty(0));
    guest.AddEffect("Diet", {Param("Food"), false, 30});
    EXPECT_EQ(*guest.TryGetParam(Param("Food")), 42.5);
    const Engine::Json saved = Engine::ToJson(*place.slot);

    Place again(saved);
    EXPECT_THAT(again.Names(), IsEmpty());
    again.Open();
    EXPECT_EQ(again.Names(), place.Names());
    EXPECT_EQ(*again.units.Get(Kind("Guest")).front()->TryGetParam(Param("Food")), 12.5);
    EXPECT_EQ(again["MoneySoft"], place["MoneySoft"]);
    EXPECT_EQ(again["MoneyGeneration"], place["MoneyGeneration"]);
    EXPECT_EQ(again["GuestsCount"], 1);
    EXPECT_EQ(Engine::ToJson(*again.slot).Dump(), saved.Dump());
}

TEST_F(Units, LeaveTheSaveWhenThereIsNoRoomForThem) {
    const Engine::Json saved = Engine::Json::Parse(
        R"({"IsInitialUnitsGiven": true, "Units": {"Guard": {}, "Guard_-1": {}, "Chef": {}, "Wizard": {},
            "Guard_3": {}, "Guard_4": {}, "Guard_5": {}, "Guard_6": {}}})",
        "the save");
    Place place(saved);
    // A bonus that listens after the units still counts before they come.
    place.location.OnRegistrationFinished.AddListener(&place.units, [&] {
        place.location.RootModule().AddEffect("Bonus", {Param("StaffCapacity"), false, 1});
    });
    place.Open();
    EXPECT_THAT(place.Names(), ElementsAre("Guard", "Guard_3", "Guard_4", "Guard_5"));
    EXPECT_EQ(place.slot->units.Count(), 4);
    EXPECT_EQ(place.Enter("Guard", false).Descriptor().ToString(), "Guard_1");
}

TEST_F(Units, StandInOrder) {
    Place place;
    place.Open();
    UnitController &first = place.Enter("Guest", true), &second = place.Enter("Guest", true),
                   &special = place.Enter("GuestSpecial", true), &passing = place.Enter("Guest", false);
    const Data::UnitsGroup* const guests = Group("Guests");
    EXPECT_EQ(place.units.TryGetSequent(special, 1, guests, false), &first);
    EXPECT_EQ(place.units.TryGetSequent(first, -1, guests, false), &special);
    EXPECT_EQ(place.units.TryGetSequent(second, 1, guests, true), &passing);
    EXPECT_FALSE(place.units.TryGetSequent(passing, 1, guests, false));
    EXPECT_FALSE(place.units.TryGetSequent(special, 1, Group("GuestsSpecial"), false));

    EXPECT_EQ(place.units.GetGroupIndex(guests, special), 2);
    EXPECT_EQ(place.units.GetGroupIndex(Group("GuestsSpecial"), special), 0);
    place.units.Remove(first);
    EXPECT_EQ(place.units.GetGroupIndex(guests, place.Enter("GuestSpecial", true)), 0);
    EXPECT_EQ(place.Enter("Guest", true).Descriptor().ToString(), "Guest");
}

TEST_F(Units, ChangeWithTheClock) {
    Place place;
    place.Open();
    UnitController& guest = place.Enter("Guest", false);
    IParam& food = *guest.TryGetParam(Param("Food"));
    IParam& health = *guest.TryGetParam(Param("Health"));
    EXPECT_EQ(*guest.TryGetParam(Param("Hp")), 100);
    EXPECT_GE(food, 30);
    EXPECT_LE(food, 100);

    int started = 0, finished = 0;
    guest.OnGenerationStarted.AddListener(&guest, [&] { ++started; });
    guest.OnGenerationFinished.AddListener(&guest, [&] { ++finished; });
    food.Set(50);
    health.Set(99.5);
    guest.SetGenerator(Param("Food"), "Hunger", -7, true);
    guest.SetGenerator(Param("Food"), "Hunger", -6, true);
    guest.SetGenerator(Param("Food"), "Meal", 10, false);
    guest.SetGenerator(Param("Health"), "Cure", 2, false);
    guest.AddGeneratorEffect("Feast", {Param("Food"), true, 0.5});
    place.Pass(TimeSpan(0, 30, 0));
    EXPECT_EQ(food, 50 + 3);
    EXPECT_EQ(health, 100);

    guest.RemoveGenerator(Param("Health"), "Cure");
    guest.RemoveGenerator(Param("Food"), "Hunger");
    EXPECT_EQ(finished, 1);
    guest.RemoveGenerator(Param("Food"), "Meal");
    EXPECT_EQ(started, 2);
    EXPECT_EQ(finished, 2);
    EXPECT_THAT(guest.Generators(), IsEmpty());
}

TEST_F(Units, LeaveAModuleWhenTheirTimeIsOver) {
    Place place;
    place.Open();
    std::vector<UnitController*> guests;
    for (int i = 0; i < 3; ++i) {
        guests.push_back(&place.Enter("Guest", false));
        guests.back()->State()->SetModule({Data::ModuleIds::TryGet("Isolator"), i},
                                          place.slot->Time().Value() + TimeSpan(1, 0, 0));
    }
    // One of them takes himself and the first one with him.
    guests[1]->State()->ModuleChanged.AddListener(&place.units, [&] {
        place.units.Remove(*guests[0]);
        place.units.Remove(*guests[1]);
    });
    place.location.SetActive(false);
    place.Pass(TimeSpan(2, 0, 0));
    EXPECT_TRUE(guests[2]->State()->HasModule());
    place.location.SetActive(true);
    place.Pass(TimeSpan(0, 0, 1));
    EXPECT_THAT(place.units.All(), testing::Contains(guests[2]));
    EXPECT_EQ(place.units.GetCountAll(Kind("Guest")), 1);
    EXPECT_FALSE(guests[2]->State()->HasModule());
}
