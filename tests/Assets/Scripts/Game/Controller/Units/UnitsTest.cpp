/*
 * Tests the life of units in one location: how they enter, pay, take up room, fill groups, visit
 * modules and come back from a save. Small tables and a scene replace the game's own, so the
 * expected numbers follow from the constants below. A unit can be added for the running game only.
 * Persist then puts it into the slot, and from then on it counts in the location's parameters.
 * Most tests open the place first, because that registers the modules and brings in the initial
 * and the saved units.
 */
#include "Game/Controller/Units/UnitsController.h"

#include "Core/Messenger/BroadcastMessenger.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/IntentsController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitGroupsController.h"
#include "Game/Controller/Units/UnitIncomesController.h"
#include "Game/Controller/Units/VisitingController.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Messages/GameMessage.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "tests/Assets/Scripts/Game/Controller/Resort.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::Controller;
using Engine::TimeSpan;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The second line names the parameters that the last columns change. A Guest pays 50 on entering
// and 200 on leaving, and adds 3 to the hourly income while he stays. Two Guards are there from
// the start, and each takes 2 from the income.
constexpr char UnitsTable[] = "location\tunit\tinitial\tmax\tdays\thours\tprobability\tpassive\tenter\texit\tstay\n"
                              "\t\t\t\t\t\t\t\tMoneySoft\tMoneySoft\tMoneyGeneration\tHp\n"
                              "City\tGuest\t0\t10\t2\t4\t1\t\t50\t200\t3\t100\n"
                              "City\tGuestSpecial\t0\t2\t3\t6\t1\t\t100\t400\t\t150\n"
                              "City\tVisitor\t0\t6\t1\t0\t0\n"
                              "City\tGuard\t2\t6\tendless\t0\t0\t\t\t\t-2\t200\n"
                              "City\tTrainer\t1\t1\tendless\t0\t0\t\t\t\t-3\t100\n";

// A module without a cost stands from the start, like the Sector and the first VisitRoom. A row
// without names is the next grade of the module above it: Rooms cost 100 for a capacity of 1, then
// 400 for 5.
constexpr char ModulesTable[] = "location\tmodule\tbefore\t\tgrading\tafter\n"
                                "\t\tStaffCapacity\tGuestsCapacity\tMoneySoft_cost\tGuestsCapacity\n"
                                "City\tRoot\t3\t2\n"
                                "City\tRooms\t\t\t100\t1\n"
                                "\t\t\t\t400\t5\n"
                                "City\tSector\t\t\t\t8\n"
                                "City\tTraining\t\t\t100\t\n"
                                "City\tVisitRoom\n"
                                "City\tVisitRoom\t\t\t100\n";

// City begins with 1000 and has a base income of 10. The sums in the tests start from these.
constexpr char LocationsTable[] =
    "location\tmoneyInitial\tbaseIncome\tguestsPeriodSec\tgroupMin\tgroupMax\tpricesMultiplier\trequire\tnote\tlisted\n"
    "\t\t\t\t\t\t\tGuestsExits\n"
    "City\t1000\t10\t120\t1\t2\t1\t0\t\ttrue\n";

// Gives each module of the table above a view. The two VisitRooms share an id and are told apart
// by their index, 0 and 1.
constexpr char Scene[] = R"({"kids": [
    {"ModuleView": {"id": "Rooms"}}, {"ModuleView": {"id": "Sector"}}, {"ModuleView": {"id": "Training"}},
    {"ModuleView": {"id": "VisitRoom"}}, {"ModuleView": {"id": "VisitRoom"}}]})";

Data::UnitId* Kind(std::string_view name) {
    return Data::UnitIds::TryGet(name);
}
Data::UnitsGroup* Group(std::string_view name) {
    return Data::UnitsGroups::TryGet(name);
}
Data::ParamId* Param(std::string_view name) {
    return Data::ParamIds::TryGet(name);
}

// A resort of one city, which the player looks at.
class City : public Resort {
public:
    explicit City(const ContentFolder& content)
        : Resort({.saveFolder = content.Path() / "saves", .contentFolders = {content.Path()}}) {
        // The Trainer then comes only when his own module is owned, not when the place is opened.
        Get<Data::UnitsInfo>().unitsHomeModuleOwned = {Kind("Trainer")};
        place->SetActive(true);
    }

    // Takes the last of its kind as the new one. Its number wouldn't tell, since numbers that
    // became free are given again.
    UnitController& Enter(std::string_view kind, bool persist) {
        units.Add(Kind(kind), persist);
        return *units.Get(Kind(kind)).back();
    }
    double operator[](std::string_view param) { return place.Param(param); }
    std::vector<std::string> Names() {
        std::vector<std::string> names;
        for (const UnitController* const unit : units.All())
            names.push_back(unit->Descriptor().ToString());
        return names;
    }

    // The operator above hides the one of Resort, so that one is named in full. The references
    // below are taken from this place, so it has to be initialized before them.
    Place place = Resort::operator[]("City");
    UnitsController& units = place.Get<UnitsController>();
    UnitGroupsController& groups = place.Get<UnitGroupsController>();
    UnitIncomesController& incomes = place.Get<UnitIncomesController>();
    Data::LocationSlot& slot = place->Slot();
};

class Units : public testing::Test {
protected:
    // Runs before a test builds its City, which reads these files. A test that needs another table
    // writes over it first.
    Units() {
        content.Write("Tables/units.tsv", UnitsTable);
        content.Write("Tables/modules.tsv", ModulesTable);
        content.Write("Tables/locations.tsv", LocationsTable);
        content.Write("Scenes/City.json", Scene);
    }

    ContentFolder content;
};

} // namespace

TEST_F(Units, LeaveNoLessThanTheResortEarnsMeanwhile) {
    std::string rich = LocationsTable;
    // The first "10" between two tabs is the base income. At 100000 an hour, the income of a few
    // hours is far more than the 200 or 400 in the table.
    rich.replace(rich.find("\t10\t"), 4, "\t100000\t");
    content.Write("Tables/locations.tsv", rich);
    City city(content);
    city.place.Open();
    for (const char* const kind : {"Guest", "GuestSpecial"}) {
        UnitController& guest = city.Enter(kind, true);
        const double hours = guest.Info().idInfo->exitHours;
        // Both are read before the removal, which pays and can also lower the income.
        const double before = city["MoneySoft"], income = city["MoneyGeneration"];
        city.units.Remove(guest);
        // The guest leaves as much as the resort earns in his exit hours, in place of the smaller
        // price from the table. The tolerance of 1 leaves room for rounding.
        EXPECT_NEAR(city["MoneySoft"] - before, hours * income, 1) << kind;
    }
}

TEST_F(Units, PayWhenTheyEnterAndLeave) {
    City city(content);
    city.place.Open();
    std::vector<std::string> events;
    const auto note = [&](const char* what) { return [&events, what] { events.push_back(what); }; };
    city.units.OnUnitAdded.AddListener(&city.units, note("added"));
    city.units.OnUnitPersisted.AddListener(&city.units, note("persisted"));
    city.units.OnUnitPresented.AddListener(&city.units, note("presented"));
    city.units.OnUnitWillRemove.AddListener(&city.units, note("leaves"));
    city.units.OnUnitRemoved.AddListener(&city.units, note("left"));
    city.place.Get<Core::IMessageReceiver<Data::GameMessage>>().Listen(
        {&city.units, [&](const Data::GameMessage& message) { events.push_back(message.TitleText()); }});
    const double income = city["MoneyGeneration"];

    // Only added so far: he is in his group's full count, but he hasn't paid and GuestsCount
    // doesn't include him.
    UnitController& guest = city.Enter("Guest", false);
    EXPECT_EQ(city["GuestsCount"], 0);
    EXPECT_EQ(city.groups.GetCountAll(Group("Guests")), 1);
    EXPECT_TRUE(city.units.IsRuntimeOnly(guest));

    // Half an hour brings no hourly income yet, so the money below is just 1000 + 50. It also sets
    // the enter time apart: that is when he is persisted, not when he was added.
    city.Run(TimeSpan(0, 30, 0));
    city.units.Persist(guest);
    // The second call does nothing. The events below hold a single "+50".
    city.units.Persist(guest);
    EXPECT_EQ(city["MoneySoft"], 1050);
    EXPECT_EQ(city["MoneyGeneration"], income + 3);
    EXPECT_EQ(city["GuestsCount"], 1);
    EXPECT_EQ(guest.State()->EnterTime(), city.slot.Time().Value());
    EXPECT_TRUE(city.slot.units.Contains(guest.Descriptor()));

    // The rates are added up before they are applied: 200 * (1 + 0.5 + 0.25) = 350. One after the
    // other they would make 375.
    const Data::ParamEffect half{Param("MoneySoft"), false, 0.5}, quarter{Param("MoneySoft"), false, 0.25};
    city.incomes.AddExitRate(half);
    city.incomes.AddExitRate(quarter);
    city.units.Remove(guest);
    EXPECT_EQ(city["MoneySoft"], 1050 + 350);
    EXPECT_EQ(city["MoneyGeneration"], income);
    EXPECT_EQ(city["GuestsCount"], 0);
    EXPECT_EQ(city["GuestsExits"], 1);
    // The descriptor is written out, since the guest isn't to be used after his removal.
    EXPECT_FALSE(city.slot.units.Contains({Kind("Guest"), 0}));
    // OnUnitPersisted comes at both ends, when the guest is put into the slot and when he is taken
    // out. The payment lies between the announcement that he leaves and his removal.
    EXPECT_THAT(events, ElementsAre("added", "+50", "persisted", "presented", "leaves", "+350", "persisted", "left"));

    // Recruits leave without paying. Who is carried away or runs off isn't counted either.
    city.incomes.RemoveExitRate(half);
    city.incomes.RemoveExitRate(quarter);
    // Added as persisted at once, he pays nothing on entering either, so the money stays at the
    // 1400 from above. His exit is still counted.
    UnitController& recruit = city.Enter("Guest", true);
    recruit.State()->SetRecruit(true);
    city.units.Remove(recruit);
    EXPECT_EQ(city["MoneySoft"], 1400);
    EXPECT_EQ(city["GuestsExits"], 2);
    city.units.Remove(city.Enter("Guest", true), UnitExit::Silent);
    EXPECT_EQ(city["MoneySoft"], 1400);
    EXPECT_EQ(city["GuestsExits"], 2);
    // Who only came by leaves no trace.
    city.units.Remove(city.Enter("Guest", false));
    EXPECT_EQ(city["MoneySoft"], 1400);
    EXPECT_EQ(city.groups.GetCountAll(Group("Guests")), 0);
}

TEST_F(Units, CountForAllGroupsAbove) {
    City city(content);
    city.place.Open();
    city.Enter("Guest", true);
    UnitController& special = city.Enter("GuestSpecial", true);
    // The special guest counts in his own group and in Guests above it, so one guest of each kind
    // makes 1 and 2.
    EXPECT_EQ(city.groups.GetCountPersistent(Group("GuestsSpecial")), 1);
    EXPECT_EQ(city.groups.GetCountPersistent(Group("Guests")), 2);
    city.units.Remove(special);
    EXPECT_EQ(city.groups.GetCountPersistent(Group("Guests")), 1);
    EXPECT_EQ(city["GuestsSpecialExits"], 1);
    EXPECT_EQ(city["GuestsExits"], 1);
    // Exits added for a kind go up to the groups above as well: 1 + 4 = 5.
    city.groups.AddExitsCount(Kind("GuestSpecial"), 4);
    EXPECT_EQ(city["GuestsExits"], 5);
}

TEST_F(Units, NeedRoom) {
    City city(content);
    city.place.Open();
    // Gives how many more units of a kind the place can take.
    const auto rest = [&](const char* kind) {
        return city.groups.GetCapacityRest(*city.Get<Data::UnitsInfo>().TryGet(&city.place->Id(), Kind(kind)));
    };
    // The sector stands from the start; the rooms could be built up.
    EXPECT_EQ(city.groups.GetCapacity(Group("Guests")), 2 + 8);
    // The maximum takes the 5 from the last grade of Rooms and the 8 of the Sector, without the
    // Root's 2.
    EXPECT_EQ(*city.groups.TryGetCapacityMax(Group("Guests")), 5 + 8);
    EXPECT_EQ(rest("Guest"), 10);
    EXPECT_EQ(rest("GuestSpecial"), 10);
    // No module has a capacity for visitors, so the 6 from the units table is the limit. Where
    // there is a capacity it decides alone: the special guests above get 10, although their row
    // says 2.
    EXPECT_EQ(rest("Visitor"), 6);
    // Even a guest who isn't persisted takes up room among his own kind, 10 - 1 = 9, but none of
    // what is left for special guests.
    city.Enter("Guest", false);
    EXPECT_EQ(rest("Guest"), 9);
    EXPECT_EQ(rest("GuestSpecial"), 10);

    // GetCapacity gives 0 for a group without any capacity. TryGetCapacity gives nothing instead,
    // unless its second argument asks for a value.
    EXPECT_EQ(city.groups.GetCapacity(Group("Visitors")), 0);
    EXPECT_FALSE(city.groups.TryGetCapacity(Group("Visitors")));
    EXPECT_TRUE(city.groups.TryGetCapacity(Group("Visitors"), true));
    EXPECT_EQ(city.groups.GetCapacityIsolated(Group("Guests")), 10);
}

TEST_F(Units, AreTheSameAfterARestart) {
    std::vector<std::string> names;
    std::vector<std::pair<std::string, double>> numbers;
    {
        City city(content);
        // The units come when the place is opened, not when the resort is built.
        EXPECT_THAT(city.Names(), IsEmpty());
        city.place.Open();
        EXPECT_THAT(city.Names(), ElementsAre("Guard", "Guard_1"));
        // The trainer comes with his room.
        city.place.Module("Training").Upgrade();
        EXPECT_THAT(city.Names(), ElementsAre("Guard", "Guard_1", "Trainer"));

        UnitController& guest = city.Enter("Guest", false);
        city.units.Persist(guest);
        // After this save, the new value of Food has to get into the next one by itself, though
        // nobody enters or leaves in between.
        city.Save();
        guest.TryGetParam(Param("Food"))->Set(12.5);
        guest.AddEffect("Diet", {Param("Food"), false, 30});
        // The effect adds to the value that was set: 12.5 + 30 = 42.5.
        EXPECT_EQ(*guest.TryGetParam(Param("Food")), 42.5);
        city.Save();
        names = city.Names();
        numbers = city.place.Numbers();
    }
    City city(content);
    EXPECT_THAT(city.Names(), IsEmpty());
    city.place.Open();
    EXPECT_EQ(city.Names(), names);
    EXPECT_EQ(city.place.Numbers(), numbers);
    // The value is saved without the effect, so 12.5 comes back and not 42.5.
    EXPECT_EQ(*city.units.Get(Kind("Guest")).front()->TryGetParam(Param("Food")), 12.5);
}

TEST_F(Units, LeaveTheSaveWhenThereIsNoRoomForThem) {
    City city(content);
    // The initial units are marked as given, so no new Guards come on top. The units tables have
    // no row for Chef and Wizard, and -1 is no valid number.
    const char* const saved = R"({"IsInitialUnitsGiven": true, "Units": {"Guard": {}, "Guard_-1": {}, "Chef": {},
        "Wizard": {}, "Guard_3": {}, "Guard_4": {}, "Guard_5": {}, "Guard_6": {}}})";
    // Has to happen before Open, which takes the units from the slot.
    Engine::FromJson(city.slot, Engine::Json::Parse(saved, "the save"));
    // A bonus that listens after the units still counts before they come.
    city.place->OnRegistrationFinished.AddListener(&city.units, [&] {
        city.place->Params().AddEffect("Bonus", {Param("StaffCapacity"), false, 1});
    });
    city.place.Open();
    // The Root's 3 and the bonus of 1 make room for four Guards, in the order of the save. Guard_6
    // comes too late, and the entries that can't be used take no room from the others.
    EXPECT_THAT(city.Names(), ElementsAre("Guard", "Guard_3", "Guard_4", "Guard_5"));
    EXPECT_EQ(city.slot.units.Count(), 4);
    // The lowest free number is given, here 1 beside 0, 3, 4 and 5. Adding a unit doesn't ask for
    // room, as all four places are taken.
    EXPECT_EQ(city.Enter("Guard", false).Descriptor().ToString(), "Guard_1");
}

TEST_F(Units, StandInOrder) {
    City city(content);
    city.place.Open();
    UnitController &first = city.Enter("Guest", true), &second = city.Enter("Guest", true),
                   &special = city.Enter("GuestSpecial", true), &passing = city.Enter("Guest", false);
    const Data::UnitsGroup* const guests = Group("Guests");
    // The order goes round: after the last persisted guest comes the first, and before the first
    // comes the last.
    EXPECT_EQ(city.units.TryGetSequent(special, 1, guests, false), &first);
    EXPECT_EQ(city.units.TryGetSequent(first, -1, guests, false), &special);
    // With the last argument true, units that aren't persisted take part too. The passing guest
    // then follows the second one, although the special guest was added before him, so units stand
    // by kind.
    EXPECT_EQ(city.units.TryGetSequent(second, 1, guests, true), &passing);
    // Nobody follows a unit that isn't in the row itself, nor one that stands there alone.
    EXPECT_FALSE(city.units.TryGetSequent(passing, 1, guests, false));
    EXPECT_FALSE(city.units.TryGetSequent(special, 1, Group("GuestsSpecial"), false));

    // Each group has its own numbering, so the same guest is third among Guests and first among
    // GuestsSpecial.
    EXPECT_EQ(city.groups.GetGroupIndex(guests, special), 2);
    EXPECT_EQ(city.groups.GetGroupIndex(Group("GuestsSpecial"), special), 0);
    city.units.Remove(first);
    // The place of the guest who left goes to the next one who enters, even of another kind. The
    // unit's own number is reused as well, so the next Guest has the plain name again.
    EXPECT_EQ(city.groups.GetGroupIndex(guests, city.Enter("GuestSpecial", true)), 0);
    EXPECT_EQ(city.Enter("Guest", true).Descriptor().ToString(), "Guest");
}

TEST_F(Units, ChangeWithTheClock) {
    City city(content);
    city.place.Open();
    UnitController& guest = city.Enter("Guest", false);
    IParam& food = *guest.TryGetParam(Param("Food"));
    IParam& health = *guest.TryGetParam(Param("Health"));
    EXPECT_EQ(*guest.TryGetParam(Param("Hp")), 100);
    // Food starts somewhere from 30 to 100, so the test sets it before it counts.
    EXPECT_GE(food, 30);
    EXPECT_LE(food, 100);

    int started = 0, finished = 0;
    guest.OnGenerationStarted.AddListener(&guest, [&] { ++started; });
    guest.OnGenerationFinished.AddListener(&guest, [&] { ++finished; });
    food.Set(50);
    health.Set(99.5);
    guest.SetGenerator(Param("Food"), "Hunger", -7, true);
    // The same name replaces the earlier generator, so Hunger takes 6 an hour and not 13.
    guest.SetGenerator(Param("Food"), "Hunger", -6, true);
    guest.SetGenerator(Param("Food"), "Meal", 10, false);
    guest.SetGenerator(Param("Health"), "Cure", 2, false);
    // Raises the sum of the generators by half: (10 - 6) * 1.5 = 6 an hour, which gives the 3
    // expected after half an hour.
    guest.AddGeneratorEffect("Feast", {Param("Food"), true, 0.5});
    city.Run(TimeSpan(0, 30, 0));
    EXPECT_NEAR(food, 50 + 3, 1e-9);
    // 99.5 and half an hour at 2 would make 100.5, but the value stops at its upper limit.
    EXPECT_EQ(health, 100);

    guest.RemoveGenerator(Param("Health"), "Cure");
    guest.RemoveGenerator(Param("Food"), "Hunger");
    // Start and finish are counted by parameter, not by generator. Health is done, while Food
    // still has its Meal and finishes only when that is removed too.
    EXPECT_EQ(finished, 1);
    guest.RemoveGenerator(Param("Food"), "Meal");
    EXPECT_EQ(started, 2);
    EXPECT_EQ(finished, 2);
    EXPECT_THAT(guest.Generators(), IsEmpty());
}

TEST_F(Units, LeaveAModuleWhenTheirTimeIsOver) {
    City city(content);
    city.place.Open();
    std::vector<UnitController*> guests;
    for (int i = 0; i < 3; ++i) {
        guests.push_back(&city.Enter("Guest", false));
        guests.back()->State()->SetModule({Data::ModuleIds::TryGet("Isolator"), i},
                                          city.slot.Time().Value() + TimeSpan(1, 0, 0));
    }
    // One of them takes himself and the first one with him.
    guests[1]->State()->ModuleChanged.AddListener(&city.units, [&] {
        city.units.Remove(*guests[0]);
        city.units.Remove(*guests[1]);
    });
    // The guests' hour runs out while the location is inactive, and nobody is let go. The first
    // second after it is active again does that.
    city.place->SetActive(false);
    city.Run(TimeSpan(2, 0, 0));
    EXPECT_TRUE(guests[2]->State()->HasModule());
    city.place->SetActive(true);
    city.Run(TimeSpan(0, 0, 1));
    EXPECT_THAT(city.units.All(), testing::Contains(guests[2]));
    // The two guests were removed in the middle of letting guests go, and the third must still
    // have his turn.
    EXPECT_EQ(city.units.GetCountAll(Kind("Guest")), 1);
    EXPECT_FALSE(guests[2]->State()->HasModule());
}

TEST_F(Units, AreUpToSomethingForAMoment) {
    City city(content);
    auto& intents = city.place.Get<IntentsController>();
    UnitController &first = city.Enter("Guest", false), &second = city.Enter("Guest", false);
    Data::IntentId* const complain = Data::IntentIds::TryGet("Complain");
    int wishes = 0;
    intents.OnIntent.AddListener(&intents, [&] { ++wishes; });
    intents.Wish(first, complain);
    intents.Wish(first, complain);
    intents.Wish(second, complain);
    // The same wish repeated by the same unit counts once, so three calls make two wishes.
    EXPECT_EQ(wishes, 2);
    EXPECT_EQ(intents.GetIntents(first).size(), 1u);
    // A wish is still there after 0.04 seconds and gone after 0.06 in all. Then it can be made
    // again and counts anew.
    city.Step(0.04);
    EXPECT_TRUE(intents.Has(second, complain));
    city.Step(0.02);
    EXPECT_FALSE(intents.Has(second, complain));
    intents.Wish(first, complain);
    EXPECT_EQ(wishes, 3);
}

TEST_F(Units, GoToTheVisitingRooms) {
    content.Write("Tables/schedule.tsv", "location\tjob\tbegin\tend\nCity\tVisiting\t23:00\t1:00\n");
    City city(content);
    city.place.Open();
    auto& visiting = city.place.Get<VisitingController>();
    UnitController& newcomer = city.Enter("Guest", false);
    const auto visited = [&] {
        return std::ranges::count_if(city.units.All(), [](auto* unit) { return unit->State()->HasModule(); });
    };
    // From 8:00 this leads to 22:00, an hour before visiting begins, and the next run to 23:30, in
    // the middle of it.
    city.Run(TimeSpan(14, 0, 0));
    EXPECT_FALSE(visiting.IsVisiting());
    city.Run(TimeSpan(1, 30, 0));
    EXPECT_TRUE(visiting.IsVisiting());
    EXPECT_EQ(visited(), 0) << "he hasn't registered yet";
    city.units.Persist(newcomer);
    // With the newcomer three guests may visit now, more than there are rooms, so the rooms set
    // the number.
    for (int i = 0; i < 2; ++i)
        city.Enter("Guest", true);
    // One of the two rooms is built, the other one is bought meanwhile.
    EXPECT_EQ(visited(), 1);
    city.place.Module("VisitRoom", 1).Upgrade();
    EXPECT_EQ(visited(), 2);
    // Whose visit ends early gives way to somebody.
    for (UnitController* const unit : city.units.All())
        unit->State()->UnsetModule();
    // Both rooms are filled again at once, without any time passing.
    EXPECT_EQ(visited(), 2);
    // Leads to 1:30, past the end at 1:00, and the rooms are empty again.
    city.Run(TimeSpan(2, 0, 0));
    EXPECT_FALSE(visiting.IsVisiting());
    EXPECT_EQ(visited(), 0);
}
