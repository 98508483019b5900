#include "Game/Controller/Necessities/NecessitiesController.h"

#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/IntentsController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Units/UnitState.h"
#include "tests/Assets/Scripts/Game/Controller/Resort.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::Controller;
using Engine::TimeSpan;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Heroes need food and rest in the city, and nothing but rest in the harbour.
constexpr char Table[] = "location\tparam\tgeneration\tcritical\tfatal\n"
                         "City\tFood\t-4\t30\t10\n"
                         "City\tRest\t2\t30\t3\n"
                         "Harbor\tRest\t-3\t30\t10\n";

class Necessities : public testing::Test {
protected:
    Necessities() {
        content.Write("Tables/necessities.tsv", Table);
        resort.emplace(Engine::ProgramOptions{.contentFolders = {content.Path()}});
        city.emplace((*resort)["City"]);
        city->Open();
        (*city)->SetActive(true);
        Food = Data::ParamIds::TryGet("Food");
        Rest = Data::ParamIds::TryGet("Rest");
    }
    UnitController& Enter(std::string_view kind, double food, double rest, bool persist = true) {
        auto& units = city->Get<UnitsController>();
        units.Add(Data::UnitIds::TryGet(kind), persist);
        UnitController& unit = *units.Get(Data::UnitIds::TryGet(kind)).back();
        unit.TryGetParam(Food)->Set(food);
        unit.TryGetParam(Rest)->Set(rest);
        return unit;
    }
    NecessitiesController& Needs() { return city->Get<NecessitiesController>(); }

    ContentFolder content;
    std::optional<Resort> resort;
    std::optional<Resort::Place> city;
    Data::ParamId *Food = nullptr, *Rest = nullptr;
};

} // namespace

TEST_F(Necessities, RunLowWhileThePlayerLooks) {
    UnitController &guest = Enter("Guest", 50, 99), &passer = Enter("Guest", 50, 50, false);
    Needs().AddEffect("Feast", {Food, true, 0.5});
    resort->Run(TimeSpan(2, 0, 0));
    EXPECT_NEAR(*guest.TryGetParam(Food), 38, 0.1);
    EXPECT_EQ(*guest.TryGetParam(Rest), 100);
    EXPECT_EQ(*passer.TryGetParam(Food), 50);

    Needs().RemoveEffect("Feast", {Food, true, 0.5});
    (*city)->SetActive(false);
    resort->Run(TimeSpan(2, 0, 0));
    EXPECT_NEAR(*guest.TryGetParam(Food), 38, 0.1);
    (*city)->SetActive(true);
    resort->Run(TimeSpan(24, 0, 0));
    EXPECT_EQ(*guest.TryGetParam(Food), 5);
}

TEST_F(Necessities, AreNoticedRightAtTheirThresholds) {
    UnitController& guest = Enter("Guest", 50, 50);
    std::vector<double> levels;
    const auto note = [&] { levels.push_back(*guest.TryGetParam(Food)); };
    Needs().OnCriticalUnit.AddListener(&Needs(), note);
    Needs().OnFatalUnit.AddListener(&Needs(), note);
    resort->Run(TimeSpan(0, 4, 30));
    guest.TryGetParam(Food)->Set(30.05); // between two updates
    resort->Run(TimeSpan(1, 0, 0));
    Needs().AddEffect("Sea air", {Food, false, -20});
    resort->Run(TimeSpan(1, 0, 0));
    EXPECT_THAT(levels, ElementsAre(testing::DoubleNear(30, 0.01), testing::DoubleNear(10, 0.01)));
}

TEST_F(Necessities, AreUpToDateForWhoeverAsks) {
    const UnitController& guest = Enter("Guest", 50, 50);
    resort->Run(TimeSpan(0, 9, 0));
    EXPECT_NEAR(*guest.TryGetParam(Food), 49.4, 0.07);
}

TEST_F(Necessities, RunLowUntilTheMomentInWhichSomebodyGoesToTea) {
    UnitController& guest = Enter("Guest", 50, 50);
    resort->Run(TimeSpan(0, 4, 30));
    const Engine::DateTime now = city->Get<ScheduleController>().CurrentTime();
    guest.State()->SetModule(Data::ModuleDescriptor("VisitRoom"), now + TimeSpan(2, 0, 0));
    resort->Run(TimeSpan(1, 0, 0));
    EXPECT_NEAR(*guest.TryGetParam(Food), 49.7, 0.01);
    resort->Run(TimeSpan(2, 0, 0));
    EXPECT_NEAR(*guest.TryGetParam(Food), 45.7, 0.1);
}

TEST_F(Necessities, TellWhoIsInNeedAndWhoCollapses) {
    std::vector<std::string> told;
    const auto note = [&](const char* what) {
        return [&told, what](Data::ParamId* id, UnitController*, bool is) {
            told.push_back(id->Name() + (is ? " " : " not ") + what);
        };
    };
    Needs().OnCriticalUnit.AddListener(&Needs(), note("critical"));
    Needs().OnFatalUnit.AddListener(&Needs(), note("fatal"));
    UnitController& guest = Enter("Guest", 50, 50);
    const auto& intents = city->Get<IntentsController>();

    guest.TryGetParam(Food)->Set(30);
    EXPECT_TRUE(intents.Has(guest, Data::IntentIds::TryGet("Complain")));
    guest.TryGetParam(Rest)->Set(20);
    guest.TryGetParam(Food)->Set(10);
    EXPECT_TRUE(intents.Has(guest, Data::IntentIds::TryGet("Collapse")));
    EXPECT_THAT(Needs().CriticalUnits(), ElementsAre(&guest, &guest));
    guest.TryGetParam(Food)->Set(60);
    EXPECT_THAT(told, ElementsAre("Food critical", "Rest critical", "Food fatal", "Food not critical"));
    EXPECT_THAT(Needs().GetCriticalUnits(Food), IsEmpty());
    EXPECT_TRUE(Needs().IsCriticalUnit(guest));

    // The doctor takes along also who has recovered.
    EXPECT_THAT(Needs().FatalUnits(), ElementsAre(&guest));
    Needs().RemoveFatalUnit(guest);
    EXPECT_FALSE(Needs().IsFatalUnit(guest));

    // Who only left the scene still has his needs, and nobody who went home is in need or waits for the doctor.
    city->Get<UnitsController>().Remove(guest, UnitExit::OfSceneOnly);
    EXPECT_TRUE(Needs().IsCriticalUnit(guest));
    guest.TryGetParam(Food)->Set(10);
    told.clear();
    city->Get<UnitsController>().Remove(guest);
    EXPECT_THAT(told, ElementsAre("Rest not critical", "Food not critical"));
    EXPECT_THAT(Needs().FatalUnits(), IsEmpty());
    EXPECT_TRUE(Needs().UnitNecessities().IsEmpty());
}

TEST_F(Necessities, AreAveragedForUnitsAndGroups) {
    UnitsNecessity& guests = *Needs().GroupNecessities().At(Data::UnitsGroups::TryGet("Guests"));
    EXPECT_NEAR(guests.Value(), 61.8, 0.1);
    UnitController &first = Enter("Guest", 40, 80), &second = Enter("GuestSpecial", 60, 100);
    Enter("Guest", 0, 0, false);
    Needs().AddEffect("Nobody gets hungry", {Food, false, 4});
    Needs().AddEffect("or rested", {Rest, false, -2});
    resort->Step(0.1);
    EXPECT_EQ(Needs().UnitNecessities().At(&first)->Value(), 60);
    EXPECT_EQ(guests.Value(), 70);
    EXPECT_EQ(guests.ValueNormalized(), 0.7f);
    EXPECT_EQ(*guests.TryGet(Food), 50);
    EXPECT_EQ(guests.UnitsCount(), 2);

    auto& units = city->Get<UnitsController>();
    units.Remove(first);
    resort->Step(0.1);
    EXPECT_EQ(guests.Value(), 80);
    units.Remove(second);
    resort->Step(0.1);
    EXPECT_EQ(guests.Value(), 80);
    EXPECT_EQ(guests.UnitsCount(), 0);
}
