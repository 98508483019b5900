#include "Game/Controller/Items/CartsController.h"

#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Items/CartsInfo.h"
#include "Game/Data/Items/ItemsRecord.h"
#include "tests/Assets/Scripts/Game/Controller/Resort.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::Controller;
using Engine::TimeSpan;

namespace {

// A city whose feast lasts from eight to ten. Burners take ten minutes for a dish.
class Carts : public testing::Test {
protected:
    Carts() {
        content.Write("Tables/schedule.tsv", "location\tjob\tbegin\tend\n"
                                             "City\tEating\t8:00\t10:00\n");
        content.Write("Resources/Infos/CartsInfo.json", R"({"$type": "Game.Data.CartsInfo", "carts": [
            {"id": "FoodCart", "locationId": "City", "capacity": 9, "activeJobs": ["Eating"]},
            {"id": "ClothCart", "locationId": "Harbor", "capacity": 9, "activeJobs": ["Eating"]}]})");
        resort.emplace(Engine::ProgramOptions{.contentFolders = {content.Path()}});
        city.emplace((*resort)["City"]);
        porridge = Data::ItemIds::TryGet("Porridge");
        chef = Data::UnitIds::TryGet("Chef");
        city->Open();
        city->Get<CartsController>();
        Skip(9);
    }
    void Skip(int hour) {
        auto& schedule = city->Get<ScheduleController>();
        const TimeSpan left = TimeSpan(hour, 0, 0) - schedule.CurrentTime().Value().TimeOfDay();
        schedule.Skip(left > TimeSpan() ? left : left + TimeSpan(24, 0, 0));
        resort->Step(0.04); // the job begins, then it knows how far it is
    }
    CartController& Cart() { return *city->Get<CartsController>().TryGet(Data::CartIds::TryGet("FoodCart")); }
    int Counted() { return city->Get<Data::ItemsRecord>().Count(*porridge); }
    void Chefs(int count) {
        auto& units = city->Get<UnitsController>();
        while (units.GetCountAll(chef) < count)
            units.Add(chef, true);
        while (units.GetCountAll(chef) > count)
            units.Remove(chef);
    }

    ContentFolder content;
    std::optional<Resort> resort;
    std::optional<Resort::Place> city;
    Data::ItemId* porridge = nullptr;
    Data::UnitId* chef = nullptr;
};

} // namespace

TEST_F(Carts, HoldNoMoreThanTheyAndTheLocationCan) {
    EXPECT_EQ(city->Get<CartsController>().TryGet(Data::CartIds::TryGet("ClothCart")), nullptr);
    std::string story;
    Cart().OnItemAdded.AddListener(&Cart(), [&] { story += '+'; });
    Cart().OnItemTaken.AddListener(&Cart(), [&] { story += '-'; });
    city->Param("FoodCapacity").Set(2);
    EXPECT_TRUE(Cart().AddItem(porridge));
    EXPECT_TRUE(Cart().AddItem(porridge));
    EXPECT_FALSE(Cart().AddItem(porridge));
    EXPECT_FALSE(Cart().IsFull());
    city->Param("FoodCapacity").Set(20);
    while (Cart().AddItem(porridge)) {
    }
    EXPECT_EQ(Cart().ItemsCount(), 9);
    EXPECT_EQ(Counted(), 9);
    EXPECT_TRUE(Cart().IsFull());
    EXPECT_FALSE(Cart().TakeItem(Data::ItemIds::TryGet("Stew")));

    Skip(11);
    EXPECT_TRUE(Cart().IsEmpty()) << "the feast is over";
    EXPECT_EQ(Counted(), 0);
    EXPECT_EQ(story, "+++++++++---------");
}

TEST_F(Carts, ForgetWhatAnEarlierVisitLeftInTheSave) {
    auto& saved = city->Get<Data::ItemsRecord>();
    Data::ItemId& stew = *Data::ItemIds::TryGet("Stew");
    (*city)->SetActive(false);
    saved.AddItem(stew);
    (*city)->SetActive(true);
    EXPECT_EQ(saved.Count(stew), 0);
}

TEST_F(Carts, AreFilledForWhoComesBackDuringTheFeast) {
    const auto comeBack = [&] {
        (*city)->SetActive(false);
        EXPECT_TRUE(Cart().IsEmpty());
        (*city)->SetActive(true);
        EXPECT_EQ(Counted(), Cart().ItemsCount());
        return Cart().ItemsCount();
    };
    Chefs(0);
    EXPECT_EQ(comeBack(), 0);
    Chefs(2);
    EXPECT_EQ(comeBack(), 2) << "one stove is all that two cooks have";
    IParam& duration = *city->Module("KitchenBurner").TryGetParam(Data::ParamIds::TryGet("UsageDuration"));
    duration.Set(0);
    EXPECT_EQ(comeBack(), 0);
    duration.Set(1);
    EXPECT_EQ(comeBack(), 9);
    Skip(7);
    EXPECT_EQ(comeBack(), 0);
}
