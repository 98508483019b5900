// Food and linen on their way: from those who make them into carts, and to those who need them.
#include "Location.h"

#include "Core/Messenger/BroadcastMessenger.h"
#include "Game/Controller/Items/CartsController.h"
#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Items/CartsInfo.h"
#include "Game/Data/Items/ItemsRecord.h"
#include "Game/Data/Messages/GameMessage.h"
#include "Game/Data/Units/CareInfos.h"
#include "Game/View/Items/InteractableCart.h"
#include "Game/View/Items/ItemProducer.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsView.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::View;
using Data::ItemIds;
using Data::ModuleIds;
using Data::ParamIds;

namespace {

// A stove whose dishes go into a cart, a counter where heroes get them, a table, and a basket with linen.
constexpr char Inn[] = R"(
  {"name": "Floor", "floor": [20, 20]},
  {"name": "Stove", "at": [-4, 0, 0], "ModuleView": {"id": "KitchenBurner"}, "ParamsContainer": {"params": ["UsageDuration"]},
   "FoodProducer": {"mode": "Solo", "usageDurationParam": "UsageDuration", "items": ["Porridge", "Stew"], "carts": ["FoodCart"],
     "activities": [{"place": ""}]}},
  {"name": "Food", "CartView": {"id": "FoodCart", "requiredModuleView": "Stove"}},
  {"name": "Counter", "ModuleView": {"id": "Sector"}, "ParamsContainer": {"params": ["UsageDuration"]},
   "ConstructableModule": {"activities": [{}]},
   "UsableModule": {"mode": "Solo", "usageDurationParam": "UsageDuration", "activities": [{"place": ""}]},
   "FoodDistributor": {"targetUnitsGroup": "Guests", "sourceCartIds": ["FoodCart"]}},
  {"name": "Table", "at": [4, 0, 0], "ModuleView": {"id": "DinningRoom"}, "ParamsContainer": {"params": ["UsageDuration"]},
   "UsableModule": {"mode": "Solo", "usageDurationParam": "UsageDuration", "activities": [{"place": ""}]},
   "FoodConsumer": {"durationParamId": "UsageDuration"}},
  {"name": "Linen", "at": [0, 0, 4], "CartView": {"id": "ClothCart"}, "InteractableCart": {"activities": [{"place": ""}]}})";

// Opens the inn with its modules owned and ready, and brings in units that use each thing once.
class Goods : public testing::Test {
protected:
    Goods() {
        // Both carts hold just two items, so they are quickly full. The files must exist before
        // the location is built, as it reads them from this folder.
        more.Write("Resources/Infos/CartsInfo.json", R"({"$type": "Game.Data.CartsInfo", "carts": [
            {"id": "FoodCart", "locationId": "City", "capacity": 2, "activeJobs": ["Eating"]},
            {"id": "ClothCart", "locationId": "City", "capacity": 2, "activeJobs": ["Laundry"]}]})");
        more.Write("Tables/necessities.tsv", "location\tparam\tgeneration\tcritical\tfatal\nCity\tFood\t0\t30\t10\n");
        location.emplace(Inn, Engine::ProgramOptions{.contentFolders = {more.Path()}});
        for (const char* const kind : {"KitchenBurner", "Sector", "DinningRoom"}) {
            Controller::ModuleController& module = location->Module(kind);
            if (!module.IsOwned())
                module.Upgrade();
            // An upgrade may take time, and a module still under construction shouldn't hold up
            // the tests; finishing it here makes it usable at once.
            if (module.IsUpgrading())
                module.FinishUpgrade();
            // One length for every use, short enough to be over within the run in Use.
            module.TryGetParam(ParamIds::TryGet("UsageDuration"))->Set(600);
        }
    }
    template <class T>
    T& Get() {
        return location->Find<Controller::LocationScope>()->Container().Get<T>();
    }
    Controller::CartController& Cart(const char* id) {
        return *Get<Controller::CartsController>().TryGet(Data::CartIds::TryGet(id));
    }
    // Somebody who stops after each use.
    UnitView& Come(const char* kind) {
        // The newest unit is expected last among the views, so its view is fetched right after it
        // is added.
        Get<Controller::UnitsController>().Add(Data::UnitIds::TryGet(kind), true);
        UnitView& unit = *location->Find<UnitsView>()->UnitViews().back();
        unit.TrySpawn({0, 0, 6});
        // Use depends on this: without it the unit could go on using the module, and its action
        // wouldn't be empty after the run.
        unit.OnUsageFinish.AddListener(&unit, [&] { unit.CancelAndCleanUp(); });
        location->Step();
        return unit;
    }
    // Sends the unit to a module of that kind and sees one use through; false means that it
    // couldn't even set out. The callback runs after the unit has accepted but before it arrives,
    // so a test can change things in between.
    bool Use(UnitView& unit, const char* kind, const std::function<void()>& onTheWay = {}) {
        if (!unit.TryUseAny(ModuleIds::TryGet(kind), MoveSpeed::Run))
            return false;
        if (onTheWay)
            onTheWay();
        // The way there may take any time, so the run for the use itself begins once the action is
        // active.
        location->Wait([&] { return unit.ActionValue() && unit.ActionValue()->isActive; });
        location->program.Loop().Run(11, 0.05);
        EXPECT_EQ(unit.ActionValue(), nullptr);
        return true;
    }

    // Declared before the location, so that the folder is destroyed after it.
    ContentFolder more;
    std::optional<Location> location;
};

} // namespace

TEST_F(Goods, AreMadeAndPaidUntilTheCartIsFull) {
    Controller::IParam& money = *Get<Controller::RootModuleController>().TryGetParam(ParamIds::MoneySoft());
    auto& stove = *location->Find<FoodProducer>();
    std::vector<std::string> made;
    stove.OnItemProduced.AddListener(&stove, [&](Data::ItemId* item) { made.push_back(item->Name()); });
    int paid = 0;
    double before = money;
    money.OnChanged.AddListener(&stove, [&](double now) {
        // Adds up only what is taken away; income changes the money too but isn't counted.
        paid += now < before ? int(before - now) : 0;
        before = now;
    });
    UnitView& cook = Come("Chef");
    // The cart holds two. The third use still goes through, but it yields no dish and costs
    // nothing, so two dishes are made and 2 is paid, 1 for each.
    for (int dish = 0; dish < 3; dish++)
        EXPECT_TRUE(Use(cook, "KitchenBurner"));
    EXPECT_EQ(made.size(), 2u);
    EXPECT_EQ(paid, 2);
    EXPECT_TRUE(Cart("FoodCart").IsFull());

    // Without room in the cart no further dish would be made, and the choice of stew couldn't
    // show.
    Cart("FoodCart").Clear();
    Get<Data::ItemsRecord>().SetServing(*ItemIds::TryGet("Stew"));
    Use(cook, "KitchenBurner");
    EXPECT_EQ(made.back(), "Stew");
    // The cart has one free place again, so the refusal comes from the lack of money.
    money.Set(0);
    EXPECT_FALSE(Use(cook, "KitchenBurner")) << "the house can't pay";
}

TEST_F(Goods, AreFetchedAndEaten) {
    Data::ItemId* const porridge = ItemIds::TryGet("Porridge");
    UnitView &hero = Come("Guest"), &cook = Come("Chef");
    Controller::IParam& food = *hero.Unit().TryGetParam(ParamIds::TryGet("Food"));
    food.Set(50);
    // The hero carries nothing, so sitting at the table leaves his food at 50.
    Use(hero, "DinningRoom");
    EXPECT_EQ(food, 50) << "the table is bare";

    const auto fill = [&] {
        Cart("FoodCart").AddItem(porridge);
        Cart("FoodCart").AddItem(porridge);
    };
    // The cart is full, but the counter serves the group Guests, so the cook leaves with empty
    // hands.
    fill();
    Use(cook, "Sector");
    EXPECT_EQ(cook.UsingItem(), nullptr);
    Cart("FoodCart").Clear();
    // He sets out while the cart is empty and it is filled on his way: what counts is what is
    // there when he is served. One of the two portions is taken.
    Use(hero, "Sector", fill);
    EXPECT_EQ(hero.UsingItem(), porridge);
    EXPECT_EQ(Cart("FoodCart").ItemsCount(), 1);
    Use(hero, "DinningRoom");
    // The porridge brings 25, from 50 to 75, and is used up.
    EXPECT_NEAR(food, 75, 0.2);
    EXPECT_EQ(hero.UsingItem(), nullptr);
    // Time goes on after the meal, which must not feed him a second time.
    location->program.Loop().Run(5, 0.05);
    EXPECT_NEAR(food, 75, 0.2);
}

TEST_F(Goods, AreMissedOnceInEachFeast) {
    int messages = 0;
    const auto count = [&](const Data::GameMessage& message) {
        // Compares addresses, so only this very message counts and not another with the same text;
        // the result adds 1 or 0.
        messages += &message == Get<Data::FoodInfo>().notEnoughFoodMessage.get();
    };
    Get<Core::IMessageReceiver<Data::GameMessage>>().Listen({&location->program.Part<Engine::Trackable>(), count});
    UnitView& hero = Come("Guest");
    Use(hero, "Sector");
    // The cart is still empty, but the shortage was reported on the first visit and isn't reported
    // again.
    Use(hero, "Sector");
    EXPECT_EQ(messages, 1);
    auto& schedule = Get<Controller::ScheduleController>();
    // Ends every job in the schedule, so the test needn't know which of them is the meal. After
    // that a shortage is news again.
    for (const auto& job : schedule.Schedule())
        schedule.OnJobFinished(Engine::Make<Controller::JobController>(job).get());
    Use(hero, "Sector");
    EXPECT_EQ(messages, 2);
}

TEST_F(Goods, AreTakenFromTheNextCartByEverybody) {
    UnitView& hero = Come("Guest");
    Controller::IParam& hygiene = *hero.Unit().TryGetParam(ParamIds::TryGet("Hygiene"));
    hygiene.Set(50);
    // A single piece of linen for two visits.
    Cart("ClothCart").AddItem(ItemIds::TryGet("Cloth"));
    int finished = 0;
    hero.OnInteractCartFinish.AddListener(&hero, [&] { finished++; });
    // Of the two carts only the linen one has an InteractableCart, so there is nothing to do at
    // the other.
    EXPECT_FALSE(hero.TryInteractWithCart("food", MoveSpeed::Run));
    // The first visit uses up the linen and raises hygiene from 50 to 70. The second finds the
    // cart empty: the unit still goes there and finishes, but hygiene stays at 70.
    for (int visit = 1; visit <= 2; visit++) {
        EXPECT_TRUE(hero.TryInteractWithCart("linen", MoveSpeed::Run));
        location->Wait([&] { return finished == visit; });
        EXPECT_EQ(hygiene, 70);
    }
    EXPECT_TRUE(Cart("ClothCart").IsEmpty());
}
