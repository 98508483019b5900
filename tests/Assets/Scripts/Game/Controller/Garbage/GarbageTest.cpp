#include "Game/Controller/Garbage/GarbageController.h"

#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "tests/Assets/Scripts/Game/Controller/Resort.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::Controller;
using Engine::TimeSpan;

namespace {

class Garbage : public testing::Test {
protected:
    // The city has room for 10 guests and 2 cleaners.
    Garbage() {
        content.Write("Tables/garbage.tsv", "location\tspawn\tclean\trate\tupTo\tHygiene\n"
                                            "City\t30\t10\t0.5\t1\t0\n"
                                            "\t\t\t\t2\t-1\n"
                                            "\t\t\t\t3\t-3\n");
        content.Write("Tables/necessities.tsv", "location\tparam\tgeneration\tcritical\tfatal\n"
                                                "City\tHygiene\t-2\t30\t10\n");
        Start();
    }
    void Start() {
        resort.reset();
        resort.emplace(
            Engine::ProgramOptions{.saveFolder = content.Path() / "saves", .contentFolders = {content.Path()}});
        city.emplace((*resort)["City"]);
        city->Open();
        city->Param("GuestsCapacityMax").Set(10);
        (*city)->SetActive(true);
    }
    void Guests(int count) {
        for (int i = 0; i < count; i++)
            city->Get<UnitsController>().Add(Data::UnitIds::TryGet("Guest"), true);
    }
    GarbageController& Lying() { return city->Get<GarbageController>(); }
    // How much cleaner guests get in an hour.
    double HygieneInAnHour() {
        const UnitController& guest = *city->Get<UnitsController>().Get(Data::UnitIds::TryGet("Guest")).front();
        const auto hygiene = [&]() -> IParam& { return *guest.TryGetParam(Data::ParamIds::TryGet("Hygiene")); };
        hygiene().Set(60);
        Lying().SetEnabled(false);
        resort->Run(TimeSpan(1, 0, 0));
        Lying().SetEnabled(true);
        return std::round((hygiene() - 60) * 10) / 10;
    }

    ContentFolder content;
    std::optional<Resort> resort;
    std::optional<Resort::Place> city;
};

} // namespace

TEST_F(Garbage, ComesTheSoonerTheMoreGuestsAreThere) {
    resort->Run(TimeSpan(2, 0, 0));
    EXPECT_EQ(Lying().GarbageCount(), 0);
    Guests(5);
    int spawned = 0;
    Lying().OnGarbageSpawned.AddListener(&Lying(), [&] { spawned++; });
    resort->Run(TimeSpan(0, 14, 0));
    EXPECT_EQ(spawned, 0);
    resort->Run(TimeSpan(0, 2, 0));
    EXPECT_EQ(spawned, 1);
    (*city)->SetActive(false);
    resort->Run(TimeSpan(2, 0, 0));
    EXPECT_EQ(spawned, 1);
    EXPECT_EQ(Lying().GarbageCount(), 1);
}

TEST_F(Garbage, HasThePenaltyOfWhatLiesAboutNow) {
    Guests(1);
    auto& count = Lying().GarbageCount();
    EXPECT_EQ(HygieneInAnHour(), -2);
    count.Set(5);
    EXPECT_EQ(HygieneInAnHour(), -5);
    count.Set(2);
    EXPECT_EQ(HygieneInAnHour(), -3) << "somebody has cleaned";

    resort->Save();
    Start();
    EXPECT_EQ(Lying().GarbageCount(), 2);
    EXPECT_EQ(HygieneInAnHour(), -3) << "also after a start";
}

TEST_F(Garbage, NeverComesWhereNoRowIsWritten) {
    content.Write("Tables/garbage.tsv", "location\tspawn\nHarbor\t1\n");
    Start();
    Guests(5);
    resort->Run(TimeSpan(2, 0, 0));
    EXPECT_EQ(Lying().GarbageCount(), 0);
}
