/*
 * Checks how actors take activities, hold them and give them up, and what the interactable makes
 * of it. Records written as templates become scene objects; TryStartAction picks a free activity
 * that fits the actor and returns a shared action, which occupies that activity until it is
 * disposed. Switching an action's isActive on or off is what lets a module progress or stop, and
 * what changes the chosen animation clip. Most tests use a bare scene with two actors, while the
 * unit filters and the construction site need a whole location with its controllers.
 */
#include "Actor.h"
#include "Location.h"

#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Units/IntentsController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/View/Interactions/AnimationResolvers.h"
#include "Game/View/Interactions/Interactable.h"
#include "Game/View/Interactions/InteractablePlace.h"
#include "Game/View/Interactions/Moveable.h"
#include "Game/View/Locations/LocationViewScope.h"
#include "Game/View/Modules/ConstructableModule.h"
#include "Game/View/Modules/InteractableModule.h"
#include "Game/View/Units/TemporalChanges.h"
#include "Game/View/Units/UnitScope.h"
#include "engine/scene/RegisterScene.h"

#include <gmock/gmock.h>

using namespace Game;
using namespace Game::View;
using Engine::SceneObject;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Takes those whose object has that name.
struct Named : IActorFilter {
    // Compared with the object's name exactly, so "Cook" and "cook" differ.
    std::string name;
    bool IsSatisfied(const IActorView& actor) const override { return actor.Object().name == name; }
    std::string ToString() const override { return name; }
    static void Describe(Engine::Description<Named>& d) {
        d.Bases<IActorFilter>();
        // The name by which records ask for this filter in "$type".
        d.Named("Named");
        d.Authored<&Named::name>();
    }
};

// A module whose progress leaves traces.
struct Machine : Interactable<PlaceActionInfo, InteractableModule> {
    // Read from the record, so that one type can play each mode in the table of cases.
    InteractionMode mode = InteractionMode::Collective;
    int starts = 0;
    bool isRunning = false;

    InteractionMode Mode() const override { return mode; }
    // Leaves the decision to the activities and the mode; the machine itself refuses nobody.
    bool AllowStartAction() const override { return true; }
    std::shared_ptr<IAction> CreateAction(const Activity& activity, IActorView& actor) override {
        return Engine::Make<IAction>(activity, *this, actor);
    }
    Engine::Task<> ProgressAsync(Engine::CancellationToken) override {
        // The destructor runs when the coroutine ends and also when it is destroyed while
        // suspended, so isRunning falls back to false however the progress stops.
        struct Running {
            explicit Running(bool& is) : is(is) { is = true; }
            ~Running() { is = false; }
            bool& is;
        } const running(isRunning);
        // Counts each beginning, which shows whether progress after a pause is a new run or the
        // old one resumed.
        starts++;
        // Far longer than any test runs, so the progress ends only because the machine stops it.
        co_await Engine::Delay(1e9);
    }
    static void Describe(Engine::Description<Machine>& d) {
        d.Bases<InteractableModule>();
        d.Named("Machine");
        DescribeActivities(d);
        d.Authored<&Machine::mode>();
    }
};

class Interactions : public testing::Test {
protected:
    Interactions() {
        // The types must be known before Make reads a record that names them. The members below,
        // the program among them, are already built when this body runs.
        Engine::RegisterScene();
        Engine::Class::Register<InteractablePlace, Moveable, Machine, Named>();
        Engine::Class::Register<PriorityResolver, ActiveResolver, AnimationResolver, ProgressingAnimationResolver,
                                RandomAnimationResolver>();
    }
    SceneObject& Make(const std::string& record) {
        // Each record gets a template name of its own, Thing1, Thing2 and so on, so no two objects
        // of a test share a template.
        const std::string name = "Thing" + std::to_string(++things);
        content.Write("Templates/" + name + ".json", record);
        SceneObject& made = Engine::Template(name).Make(root);
        // Lets the new object live through one frame before a test uses it.
        program.Loop().Step(0.02);
        return made;
    }

    // The order matters: the program opens the content folder, the root needs the program's
    // scenes, and the actors hang below the root.
    ContentFolder content;
    Engine::Program program{content.Options()};
    SceneObject& root = Engine::Scenes::Current().Add("Test").Root();
    Actor guest{root.AddChild("Guest")}, cook{root.AddChild("Cook")};
    int things = 0;
};

} // namespace

// Three activities: 0 at Far for the cook alone, 1 at Far and 2 at Near for everybody. The guest
// gets 2 as the nearest, then 1 as the first free one that fits, then nothing, since the one left
// is not for him; the cook gets 0.
TEST_F(Interactions, TakeFreeActivitiesThatFit) {
    auto& place = *Make(R"({"InteractablePlace": {"activities": [
        {"place": "Far", "filter": {"$type": "Named", "name": "Cook"}}, {"place": "Far"}, {"place": "Near"}]},
        "kids": [{"name": "Far", "at": [5, 0, 0]}, {"name": "Near", "at": [1, 0, 0]}]})")
                       .Get<InteractablePlace>();
    const auto placeOf = [&](const std::shared_ptr<IAction>& action) {
        // Turns a refused start into -1, so that it can't be mistaken for activity 0.
        return action ? place.IndexOf(action->Info()) : -1;
    };
    const auto nearest = place.TryStartAction(guest, Picking::Nearest);
    EXPECT_EQ(placeOf(nearest), 2);
    const auto first = place.TryStartAction(guest, Picking::Fast);
    EXPECT_EQ(placeOf(first), 1);
    EXPECT_EQ(place.TryStartAction(guest, Picking::Random), nullptr);
    EXPECT_EQ(placeOf(place.TryStartAction(cook, Picking::Random)), 0);
    EXPECT_EQ(first->ToString(), "Action[none@Far for *]");

    int heard = 0;
    // The listener is called at once for each action already held. There are three, though the
    // cook's was not kept here: the place itself holds on to its actions.
    place.WatchActions(&root, [&] { heard++; });
    EXPECT_EQ(heard, 3);

    // Those who listen still see what it was like.
    bool wasActive = false;
    // The action is still active while these listeners run and is switched off afterwards. If the
    // second Dispose called them again, wasActive would turn false.
    place.OnActionStopped.AddListener(&root, [&](IAction* action) { wasActive = action->isActive; });
    first->isActive.Set(true);
    first->Dispose();
    first->Dispose();
    // Comes too late: a disposed action can't be made active again.
    first->isActive.Set(true);
    EXPECT_TRUE(wasActive);
    EXPECT_TRUE(first->IsDisposed());
    EXPECT_FALSE(first->isActive);
    // Disposing freed activity 1, so the same request gets it once more.
    EXPECT_EQ(placeOf(place.TryStartAction(guest, Picking::Fast)), 1);
}

TEST_F(Interactions, EndEvenIfSomebodyFailsWhoHearsOfIt) {
    auto& place = *Make(R"({"InteractablePlace": {"activities": [{}]}})").Get<InteractablePlace>();
    const auto action = place.TryStartAction(guest, Picking::Fast);
    action->isActive.Set(true);
    TemporalAction::Handle handle;
    const auto fail = [] { throw std::runtime_error("A model can't be read."); };
    {
        // Gives up the action at the end of this block, while both listeners throw. An exception
        // that left the destructor would terminate the program, so the cleanup has to go on in
        // spite of them.
        const TemporalAction held(handle, action);
        action->isActive.OnChanged.AddListener(&root, fail);
        handle.OnChanged.AddListener(&root, fail);
    }
    EXPECT_FALSE(handle.Value());
    // There is just one activity, so a new start succeeds only if the old action really let go of
    // it.
    EXPECT_TRUE(place.TryStartAction(guest, Picking::Fast));
}

TEST_F(Interactions, NeedTheRightPeopleInEachMode) {
    struct Case {
        const char* mode;
        // Indices from 0: taken are the places that stay occupied, active those whose action is
        // switched on as well.
        std::vector<size_t> taken, active;
        bool progresses, waits;
    };
    // A mode waits for a companion when a needed place is empty, not when somebody there is idle:
    // Collective with 0 and 1 taken waits, but with all four taken and 3 idle it neither
    // progresses nor waits. OddServesEven pairs neighbours, so 2 and 3 progress while 0 and 2
    // belong to different pairs. WaitOtherAndServes lets place 1 progress alone, and
    // WaitTwoAndServes needs 2 along with 0 and 1.
    const Case cases[] = {
        {"Collective", {0, 1}, {0, 1}, false, true},
        {"Collective", {0, 1, 2, 3}, {0, 1, 2, 3}, true, false},
        {"Collective", {0, 1, 2, 3}, {0, 1, 2}, false, false},
        {"Solo", {2}, {2}, true, false},
        {"FirstServesOther", {0}, {0}, false, true},
        {"FirstServesOther", {2}, {2}, false, true},
        {"FirstServesOther", {0, 2}, {0, 2}, true, false},
        {"FirstServesOther", {0, 2}, {2}, false, false},
        {"OddServesEven", {0, 2}, {0, 2}, false, true},
        {"OddServesEven", {2, 3}, {2, 3}, true, false},
        {"WaitOtherAndServes", {1}, {1}, true, false},
        {"WaitTwoAndServes", {0, 1}, {0, 1}, false, false},
        {"WaitTwoAndServes", {0, 1, 2}, {0, 1, 2}, true, false},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(std::string(c.mode) + testing::PrintToString(c.active));
        auto& machine =
            *Make(std::string(R"({"Machine": {"mode": ")") + c.mode + R"(", "activities": [{}, {}, {}, {}]}})")
                 .Get<Machine>();
        // In the order of their places; who isn't needed leaves again.
        std::vector<std::shared_ptr<IAction>> actions;
        // Fast takes the first free activity, so actions[i] sits at place i. All must be taken
        // before any is given up, or a later start would fill the gap.
        for (int i = 0; i < 4; i++)
            actions.push_back(machine.TryStartAction(guest, Picking::Fast));
        // The test comes before the decrement, so i runs from 3 to 0 and the unsigned index is
        // never used after wrapping round.
        for (size_t i = 4; i-- > 0;)
            if (!std::ranges::count(c.taken, i))
                actions[i]->Dispose();
        for (const size_t i : c.active)
            actions[i]->isActive.Set(true);
        EXPECT_EQ(machine.InProgress(), c.progresses);
        EXPECT_EQ(machine.isRunning, c.progresses);
        EXPECT_EQ(machine.IsWaitingCompanion(), c.waits);
        if (!c.progresses)
            continue;
        // One idle participant is enough to stop the progress. When he returns ProgressAsync is
        // called anew, hence two starts.
        actions[c.active.front()]->isActive.Set(false);
        EXPECT_FALSE(machine.isRunning);
        actions[c.active.front()]->isActive.Set(true);
        EXPECT_EQ(machine.starts, 2);
    }
}

TEST_F(Interactions, OfferTheSecondPlaceOfAPairLast) {
    auto& machine = *Make(R"({"Machine": {"mode": "OddServesEven", "activities": [
        {"filter": {"$type": "Named", "name": "Guest"}}, {"filter": {"$type": "Named", "name": "Cook"}}]}})")
                         .Get<Machine>();
    // Place 1 fits the cook and is free, but it is the second of a pair and isn't offered while
    // place 0 is empty.
    EXPECT_EQ(machine.TryStartAction(cook, Picking::Fast), nullptr);
    const auto patient = machine.TryStartAction(guest, Picking::Fast);
    // Tells the cook whom he would join before he has taken his place. The guest finds nobody,
    // because he is the only one there.
    EXPECT_THAT(machine.GetCompanionsFor(cook), ElementsAre(&guest));
    EXPECT_THAT(machine.GetCompanionsFor(guest), IsEmpty());
    EXPECT_NE(machine.TryStartAction(cook, Picking::Fast), nullptr);
}

TEST_F(Interactions, ChooseTheClipsThatGoWithThem) {
    constexpr char Activity[] = R"({"InteractablePlace": {"activities": [{"interactableAnimation": "breathe",
        "actorAnimationResolver": {"$type": "Game.View.PriorityResolver", "list": [
          {"$type": "Game.View.ProgressingAnimationResolver", "clip": "sleep"},
          {"$type": "Game.View.ActiveResolver", "resolver": {"$type": "Game.View.AnimationResolver", "clip": "sit"}},
          {"$type": "Game.View.RandomAnimationResolver", "clips": ["walk"]}]}}]}})";
    // Written before the place is made, because its record refers to these clips by name.
    content.Write("Models/Clips.json", R"({"clips": {"breathe": {}, "sleep": {}, "sit": {}, "walk": {}}})");
    auto& place = *Make(Activity).Get<InteractablePlace>();
    const auto action = place.TryStartAction(guest, Picking::Fast);
    // Asks the resolver again on each call, so the answer follows the action's present state.
    const auto clip = [&] { return action->Info().TryGetActor(*action)->clip->Name(); };
    // The list is tried in order. Nothing progresses and the action isn't active, so the first two
    // give no clip and the last one does.
    EXPECT_EQ(clip(), "walk");
    action->isActive.Set(true);
    EXPECT_EQ(clip(), "sit");
    EXPECT_EQ(action->Info().actorAnimationResolver->ToString(),
              "Ordered[Progressing[sleep]|Active[Animation[sit]]|Random[walk]]");

    // The winner is the inner resolver that supplied "sit", not the list. IsCaused looks at the
    // winner itself and then upwards through its parents: it finds the active resolver and the
    // list, but not the progressing one, which is merely a sibling.
    const IAnimationResolver& winner = *action->Info().TryGetActor(*action)->winner;
    EXPECT_EQ(winner.IsCaused<AnimationResolver>(), &winner);
    EXPECT_EQ(winner.IsCaused<ActiveResolver>(), winner.Parent());
    EXPECT_EQ(winner.IsCaused<PriorityResolver>(), action->Info().actorAnimationResolver.get());
    EXPECT_EQ(winner.IsCaused<ProgressingResolver>(), nullptr);

    // A plain interactableAnimation is wrapped in a progressing resolver, so there is no clip as
    // long as nothing progresses.
    EXPECT_EQ(action->Info().TryGetInteractable(*action), std::nullopt);
    EXPECT_EQ(action->Info().interactableAnimationResolver->ToString(), "Progressing[breathe]");
}

TEST_F(Interactions, EndForThoseWhoAreGone) {
    auto& place = *Make(R"({"InteractablePlace": {"activities": [{}, {}]}})").Get<InteractablePlace>();
    const auto first = place.TryStartAction(guest, Picking::Fast), second = place.TryStartAction(cook, Picking::Fast);
    EXPECT_THAT(second->GetCompanions(), ElementsAre(&guest));
    guest.object.Destroy();
    // The destroyed object is gone after this frame. The actions outlive it because they are
    // shared, so they must cope with an actor who no longer exists.
    program.Loop().Step(0.02);
    EXPECT_EQ(first->ActorView(), nullptr);
    EXPECT_THAT(second->GetCompanions(), IsEmpty());
}

TEST_F(Interactions, CarryThingsToAndFro) {
    // The crate and the store have no position of their own and so share one spot, 4 away from the
    // hall.
    auto& crate = *Make(R"({"kids": [{"name": "Store"}, {"name": "Hall", "at": [4, 0, 0]}, {"name": "Crate",
        "Moveable": {"activities": [{"object": "Crate", "from": "Store", "to": "Hall"}]}}]})")
                       .GetInChildren<Moveable>();
    // Gives the action back straight away; otherwise the single activity would stay taken and the
    // next question would be answered with no.
    const auto canBeCarried = [&](bool back) {
        const auto action = crate.TryStartAction(guest, back);
        if (action)
            action->Dispose();
        return bool(action);
    };
    EXPECT_FALSE(crate.IsDelivered());
    EXPECT_TRUE(canBeCarried(false));
    EXPECT_FALSE(canBeCarried(true));
    // Stands in for the carrying: being delivered depends on where the crate is, not on a finished
    // action.
    crate.Object().SetPosition(crate.Activities()[0]->to->Position());
    EXPECT_TRUE(crate.IsDelivered());
    EXPECT_FALSE(canBeCarried(false));
    EXPECT_TRUE(canBeCarried(true));
    // With its origin switched off the crate has nowhere to return to.
    crate.Activities()[0]->from->SetActive(false);
    EXPECT_FALSE(canBeCarried(true));
}

// Units in a location of their own, each on an object that its scope knows.
TEST(ActorFilters, KnowWhoIsMeant) {
    Location location(R"({"name": "Units"})");
    // Every unit made from this template carries an activity meant for itself alone, which the
    // last two checks use.
    location.content.Write("Templates/Unit.json", R"({"InteractablePlace": {"activities": [
        {"filter": {"$type": "Game.View.SelfFilter"}}]}})");
    auto& scope = location.Find<LocationViewScope>()->Container();
    auto& units = scope.Get<Controller::UnitsController>();
    std::vector<Actor> actors;
    for (const char* const kind : {"Guard", "Chef"}) {
        units.Add(Data::UnitIds::TryGet(kind), true);
        const auto unit = units.Get(Data::UnitIds::TryGet(kind)).back();
        // An aliasing pointer with an empty owner: it points to the unit but doesn't own it, so
        // the controller's unit isn't deleted when this goes away.
        const std::shared_ptr<Controller::UnitController> shared(std::shared_ptr<void>(), unit);
        actors.emplace_back(UnitScope::Make(Engine::Template("Unit"), *location->Object().Find("Units"), shared), unit);
    }
    // Taken after the loop, because emplace_back may move the actors and leave an earlier
    // reference dangling.
    const Actor& guard = actors[0];
    // Gives the intent to the guard alone, so that the intent filter can tell him from the chef.
    scope.Get<Controller::IntentsController>().Wish(*guard.Unit(), Data::IntentIds::TryGet("Complain"));

    constexpr char Guard[] = R"({"$type": "Game.View.UnitWithId", "id": "Guard"})";
    constexpr char Staff[] = R"({"$type": "Game.View.UnitFromGroup", "group": "Staff"})";
    constexpr char Chefs[] = R"({"$type": "Game.View.UnitFromGroup", "group": "Chefs"})";
    constexpr char Angry[] = R"({"$type": "Game.View.IntentFilter", "intent": "Complain"})";
    // Builds a filter around others: "Not" with one filter gives Game.View.ActorNot, while "And"
    // and "Or" expect a list in src.
    const auto many = [](const char* kind, const std::string& src) {
        return std::string(R"({"$type": "Game.View.Actor)") + kind + R"(", "src": )" + src + "}";
    };
    struct Case {
        std::string filter;
        bool takesGuard, takesCook, takesOthers;
    };
    // An empty And takes everybody and an empty Or nobody. A null in a list is passed over: it
    // neither makes an And fail nor an Or succeed.
    const Case cases[] = {
        {Guard, true, false, false},
        {Staff, true, true, false},
        {Chefs, false, true, false},
        {Angry, true, false, false},
        {many("Not", Staff), false, false, true},
        {many("And", "[]"), true, true, true},
        {many("Or", "[]"), false, false, false},
        {many("And", std::string("[null, ") + Staff + ", " + Guard + "]"), true, false, false},
        {many("Or", std::string("[null, ") + Chefs + ", " + Guard + "]"), true, true, false},
    };
    // Has parameters but no unit, so filters that ask for a unit or its group turn it away, and
    // Not lets it in.
    const Actor nobody(location->Object().AddChild("Nobody"), &scope.Get<Controller::IParamsContainer>());
    for (const Case& c : cases) {
        SCOPED_TRACE(c.filter);
        // The case's index in the array, 0 to 8, serves as its template name. It works because c
        // refers to the element itself; a copy would have an unrelated address.
        location.content.Write("Templates/" + std::to_string(&c - cases) + ".json",
                               R"({"InteractablePlace": {"activities": [{"filter": )" + c.filter + "}]}}");
        auto& place = *Engine::Template(std::to_string(&c - cases)).Make(location->Object()).Get<InteractablePlace>();
        location.Step(0);
        const ActionInfo& activity = *place.Activities()[0];
        EXPECT_EQ(activity.MatchActor(guard), c.takesGuard);
        EXPECT_EQ(activity.MatchActor(actors[1]), c.takesCook);
        EXPECT_EQ(activity.MatchActor(nobody), c.takesOthers);
    }
    const ActionInfo& own = *guard.object.Get<InteractablePlace>()->Activities()[0];
    // Both units come from the same template, yet the guard's activity accepts the guard and
    // refuses the chef.
    EXPECT_TRUE(own.MatchActor(guard));
    EXPECT_FALSE(own.MatchActor(actors[1]));
}

TEST(ConstructableModule, RisesWhileUnitsWork) {
    Location location(R"({"name": "Room", "ModuleView": {"id": "Rooms"}, "kids": [{"ModuleView": {"id": "Room"},
        "ConstructableModule": {"activities": [{}, {}], "constructionView": "Vacant"}}]})");
    auto& room = location.Module("Room");
    auto& site = *location.Find<ConstructableModule>();
    Actor builder{location->Object().AddChild("Builder")};
    // Nothing is being built yet, so there is no work to take.
    EXPECT_EQ(site.TryStartAction(builder, Picking::Fast), nullptr);

    // Set before Upgrade, so that the countdown starts from 100.
    room.TryGetUpgradeDuration()->Set(100);
    const int level = room.Level();
    room.Upgrade();
    // Time alone doesn't build: without a worker the remaining duration stays at 100.
    location.program.Loop().Run(1);
    EXPECT_EQ(room.UpgradeDurationRemain(), 100);
    EXPECT_NE(site.Object().Find("Vacant"), nullptr);

    // The frame in which somebody begins doesn't count yet.
    const auto run = [&](int frames) {
        // Returns how much the given number of frames took off the remaining duration.
        const float before = room.UpgradeDurationRemain();
        for (int i = 0; i < frames; i++)
            location.Step();
        return before - room.UpgradeDurationRemain();
    };
    const auto first = site.TryStartAction(builder, Picking::Fast);
    // Sixty frames of one worker take off about 1. The tolerance of 0.02 leaves room for the first
    // frame, which is worth 1/60 or about 0.017.
    EXPECT_NEAR(run(60), 1, 0.02);
    const auto second = site.TryStartAction(builder, Picking::Fast);
    // A second worker adds a quarter, not another whole: 1.25 instead of 2.
    EXPECT_NEAR(run(60), 1.25, 0.001);
    // About 1 + 1.25 = 2.25 of 100 is done by now.
    EXPECT_NEAR(site.Progress(), 0.0225, 0.001);

    // Makes the action active, so that the check below shows the finished upgrade ending it.
    second->isActive.Set(true);
    room.FinishUpgrade();
    EXPECT_EQ(room.Level(), level + 1);
    EXPECT_FALSE(second->isActive);
    // The construction view is looked for again only after another frame.
    location.Step();
    EXPECT_EQ(site.Progress(), 1);
    EXPECT_EQ(site.Object().Find("Vacant"), nullptr);
}
