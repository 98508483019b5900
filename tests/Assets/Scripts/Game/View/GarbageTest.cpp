/*
 * Plays through the life of garbage in a location: where it falls, how it is saved and loaded, and
 * how units share the sweeping. The fixture builds a location from a text layout and can rebuild
 * it over the same save folder, so a test can act, save, reopen and look at what came back. A
 * piece appears when the controller's count is raised and the spawn is announced, and is then
 * looked up among the views. Units are added to their controller, spawned and sent to clean.
 * Walking and sweeping advance with the program's loop, so the tests step, run or wait before they
 * look at results.
 */
#include "Location.h"

#include "Game/Controller/Garbage/GarbageController.h"
#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/View/Garbage/GarbageItemView.h"
#include "Game/View/Garbage/GarbageView.h"
#include "Game/View/Modules/UsableModule.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsView.h"
#include "engine/navigation/NavAgent.h"
#include "packages/persistence/Distributor.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::View;
using testing::SizeIs;

namespace {

// A bed under the open sky, beside which garbage falls that two can clean together.
constexpr char Yard[] = R"(
  {"name": "Floor", "floor": [20, 20]},
  {"name": "Bed", "ModuleView": {"id": "Bed", "rect": [-4, -4, 8, 8]}, "UsableModule": {"activities": [{"place": ""}]}},
  {"name": "Bench", "at": [3, 0, 0], "InteractablePlace": {"activities": [{"place": "Bench"}]}})";
// The two empty activities are the two places for sweepers; a third unit is refused because there
// is no third entry.
constexpr char Sock[] = R"({"model": "sock", "GarbageItemView": {"activities": [{}, {}], "renderers": [""]}})";

class GarbageViews : public testing::Test {
protected:
    GarbageViews() { Open(); }
    void Open(const std::string& beside = "") {
        // The old location is gone before the files are written again. Both folders outlive it, so
        // a second call starts from whatever was saved.
        location.reset();
        more.Write("Templates/Garbage/Sock.json", Sock);
        // Only the first three of the five columns have values. The clean value of 10 is the time
        // that a later test sees about half used up after Run(5, 0.1).
        more.Write("Tables/garbage.tsv", "location\tspawn\tclean\trate\tupTo\nCity\t60\t10\n");
        location.emplace(Yard + beside,
                         Engine::ProgramOptions{.saveFolder = saves.Path(), .contentFolders = {more.Path()}});
        // A reopened location may load the bed as owned already, and it must not be upgraded a
        // second time.
        if (!location->View("Bed").IsOwned())
            location->Module("Bed").Upgrade();
    }
    template <class T>
    T& Get() {
        // The reference belongs to the present location, so it must be fetched again after Open.
        return location->Find<Controller::LocationScope>()->Container().Get<T>();
    }
    const std::vector<GarbageItemView*>& Pieces() { return location->Find<GarbageView>()->ItemViewsViews(); }
    GarbageItemView& Drop() {
        auto& garbage = Get<Controller::GarbageController>();
        // The count goes up before the announcement, and the new view is then expected at the end
        // of the list. That holds only while a new piece still gets a view, so this isn't for
        // counts beyond the limit of 300.
        garbage.GarbageCount().Set(garbage.GarbageCount() + 1);
        garbage.OnGarbageSpawned();
        return *Pieces().back();
    }
    // Adds a unit and takes the last view as its own, which is why units have to be brought in one
    // after another. The step lets a frame pass before the unit is given anything to do.
    UnitView& Come(const char* kind = "Cleaner") {
        Get<Controller::UnitsController>().Add(Data::UnitIds::TryGet(kind), true);
        UnitView& unit = *location->Find<UnitsView>()->UnitViews().back();
        unit.TrySpawn({0, 0, 6});
        location->Step();
        return unit;
    }

    // Declared before the location, so that they are destroyed after it; it is opened on both of
    // their paths.
    ContentFolder saves, more;
    std::optional<Location> location;
};

} // namespace

TEST_F(GarbageViews, LeavePlacesFree) {
    const Engine::Vector3 pillow = location->Find<UsableModule>()->Places().front()->Position(), bench{3, 0, 0};
    // Many pieces are dropped so that a rare bad spot shows up too. The smaller of the two
    // distances counts, so each piece must keep 0.8 from the pillow as well as from the bench.
    for (int i = 0; i < 200; i++) {
        const Engine::Vector3 place = Drop().Object().Position();
        EXPECT_GE(std::min((place - pillow).Length(), (place - bench).Length()), 0.8f);
    }
}

TEST_F(GarbageViews, FallWhereTwoHaveRoom) {
    // The post measures just 0.2 by 0.2 and the guard's own place is there, so a sweeper would
    // hardly fit beside him.
    Open(R"(, {"name": "GuardPost", "at": [-6, 0, 6], "ModuleView": {"id": "GuardPost", "rect": [0, 0, 0.2, 0.2]},
              "UsableModule": {"activities": [{"place": "GuardPost"}]}})");
    ASSERT_TRUE(location->View("GuardPost").IsOwned());
    int atThePost = 0;
    // A piece bears the name of the module where it fell, which tells the post from the bed.
    for (int i = 0; i < 200; i++)
        atThePost += Drop().Object().name == "GuardPost";
    EXPECT_LT(atThePost, 20) << "who sweeps there stands in the guard";
}

TEST_F(GarbageViews, ShowWhatWasSaved) {
    EXPECT_THAT(Pieces(), SizeIs(0));
    for (int i = 0; i < 3; i++)
        EXPECT_EQ(Drop().Renderers().front()->glow, 0.5f);
    // Has to run before Open, which destroys this location together with its distributor.
    Get<Korvane::Persistence::Distributor>().Save(true);
    Open();
    EXPECT_THAT(Pieces(), SizeIs(3));
}

TEST_F(GarbageViews, ShowNoMoreThanAnybodyCouldCount) {
    // This reference dies with the location in Open, hence the fresh lookup at the end.
    auto& count = Get<Controller::GarbageController>().GarbageCount();
    count.Set(1'000'000);
    Get<Korvane::Persistence::Distributor>().Save(true);
    Open();
    EXPECT_THAT(Pieces(), SizeIs(300));
    // The count falls from 1,000,000 to 999,999, still far above 300, so another piece takes the
    // place of the cleaned one.
    Pieces().front()->SetCleaned();
    EXPECT_THAT(Pieces(), SizeIs(300)) << "what lay below is seen now";
    EXPECT_EQ(Get<Controller::GarbageController>().GarbageCount(), 999'999);
}

TEST_F(GarbageViews, AreCleanedOnceHoweverManyAreAtIt) {
    // The Ref turns false once the piece is destroyed, which a plain pointer couldn't show.
    const Engine::Ref<GarbageItemView> sock(&Drop());
    Drop();
    // Removes the second piece, so that all three units have to compete for the first.
    Pieces().back()->SetCleaned();
    UnitView &first = Come(), &second = Come(), &third = Come();
    int started = 0, finished = 0;
    for (UnitView* const unit : {&first, &second, &third}) {
        unit->OnCleanStart.AddListener(unit, [&] { started++; });
        unit->OnCleanFinish.AddListener(unit, [&] { finished++; });
    }
    EXPECT_TRUE(first.TryClean(MoveSpeed::Run));
    EXPECT_TRUE(second.TryClean(MoveSpeed::Run));
    EXPECT_FALSE(third.TryClean(MoveSpeed::Run)) << "there is room for two";
    location->Wait([&] { return started == 2; });
    // While somebody sweeps, the agent doesn't move the unit's object. Cancelling hands control
    // back and also frees a place, which the third unit takes next.
    EXPECT_FALSE(second.Agent().movesObject);
    second.Cancel();
    EXPECT_TRUE(second.Agent().movesObject);
    EXPECT_TRUE(third.TryClean(MoveSpeed::Run));

    auto& cleaning = dynamic_cast<CleanAction&>(*first.ActionValue());
    location->program.Loop().Run(5, 0.1);
    EXPECT_NEAR(cleaning.Progress(), 0.5, 0.2) << "ten minutes of the game";
    EXPECT_EQ(finished, 0);
    location->program.Loop().Run(6, 0.1);
    // All three began, but the second was cancelled, so only the first and the third finish, and
    // the count drops by one rather than two.
    EXPECT_EQ(started, 3);
    EXPECT_EQ(finished, 2);
    EXPECT_TRUE(third.Agent().movesObject);
    EXPECT_THAT(Pieces(), SizeIs(0));
    EXPECT_EQ(Get<Controller::GarbageController>().GarbageCount(), 0);
    // The piece has left the list already, but its object may need another turn of the loop to go.
    location->program.Loop().Run(1, 0.1);
    EXPECT_FALSE(sock);
    EXPECT_EQ(Engine::Log::Entries().back().text, "Unit Cleaner_3 finish clean Bed");
}

TEST_F(GarbageViews, GiveWhoSweepsRoomForHisBroom) {
    const Engine::Ref<GarbageItemView> far(&Drop());
    far->Object().SetPosition({0, 0, -4});
    // These two lie 0.4 apart, too close for separate sweepers. The first two units share one
    // piece, and the third is sent to the far one instead of the neighbour.
    for (const float z : {3.6f, 4.0f})
        Drop().Object().SetPosition({0, 0, z});
    UnitView &first = Come(), &second = Come(), &third = Come();
    for (UnitView* const unit : {&first, &second, &third})
        EXPECT_TRUE(unit->TryClean(MoveSpeed::Run));
    EXPECT_EQ(second.ActionInteractable(), first.ActionInteractable()) << "there is room for two";
    EXPECT_EQ(third.ActionInteractable(), far.Get());
}

// His legs end at the floor where he will get up.
TEST_F(GarbageViews, AreCleanedBesideSomebodyWhoSleeps) {
    UnitView &sleeper = Come(), &cleaner = Come();
    (*location)->Object().Find("Bench")->SetPosition({3, 1, 0});
    EXPECT_TRUE(sleeper.TryInteract("Bench", MoveSpeed::Run));
    location->Wait([&] { return bool(sleeper.ActionValue()->isActive); });
    location->Step();
    const Engine::Vector3 floor = sleeper.Agent().Destination();
    // Raising the bench to a height of 1 keeps the sleeper's body well away from the floor below.
    // Without that gap the piece would lie beside the body itself, and the last check would mean
    // nothing.
    ASSERT_GT((sleeper.Object().Position() - floor).Length(), 0.6f);
    Drop().Object().SetPosition(floor);
    EXPECT_TRUE(cleaner.TryClean(MoveSpeed::Run));
}

TEST_F(GarbageViews, WaitUntilNobodyStandsOrLiesThere) {
    UnitView &cook = Come(), &cleaner = Come();
    // Lies 0.3 from the bench's place, which is too near once the cook is active there; 0.5, tried
    // further down, is far enough.
    Drop().Object().SetPosition({3, 0, 0.3f});
    EXPECT_TRUE(cook.TryInteract("Bench", MoveSpeed::Run));
    location->Step();
    EXPECT_TRUE(cleaner.TryClean(MoveSpeed::Run)) << "he is only on his way, and the next one always is";
    // Gives up the piece, so that the next attempt starts afresh.
    cleaner.CancelAndCleanUp();
    location->Wait([&] { return bool(cook.ActionValue()->isActive); });
    EXPECT_FALSE(cleaner.TryClean(MoveSpeed::Run));
    Pieces().back()->Object().SetPosition({3, 0, 0.5f});
    EXPECT_TRUE(cleaner.TryClean(MoveSpeed::Run)) << "a cook nearly always stands so near to what he lets fall";
    cleaner.CancelAndCleanUp();
    Pieces().back()->Object().SetPosition({3, 0, 0.3f});
    // With the cook gone, the same distance of 0.3 is no obstacle any more.
    cook.Cancel();
    location->Step();
    EXPECT_TRUE(cleaner.TryClean(MoveSpeed::Run));
    cleaner.CancelAndCleanUp();
    location->Step();
    UnitView& guest = Come("Guest");
    Pieces().back()->Object().SetPosition(guest.Object().Position());
    // Food at 5 puts the guest into the fatal state, which the assertion below makes sure of. He
    // has no action then, yet the piece under him still can't be swept.
    guest.Unit().TryGetParam(Data::ParamIds::TryGet("Food"))->Set(5);
    location->Step();
    ASSERT_TRUE(guest.IsFatal());
    EXPECT_FALSE(cleaner.TryClean(MoveSpeed::Run));
}
