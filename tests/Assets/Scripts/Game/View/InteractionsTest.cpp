#include "Location.h"

#include "Game/Controller/Params/IParam.h"
#include "Game/View/Interactions/Interactable.h"
#include "Game/View/Interactions/InteractableModule.h"
#include "Game/View/Interactions/InteractablePlace.h"
#include "Game/View/Modules/ConstructableModule.h"
#include "engine/scene/RegisterScene.h"

#include <gmock/gmock.h>

using namespace Game::View;
using Engine::SceneObject;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Actor : IActorView {
    explicit Actor(SceneObject& object) : object(object) {}
    SceneObject& Object() const override { return object; }
    Game::Controller::IParamsContainer& Params() const override {
        throw std::logic_error("Nobody asks in these tests.");
    }
    SceneObject& object;
};

// Takes those whose object has that name.
struct Named : IActorFilter {
    std::string name;
    bool IsSatisfied(const IActorView& actor) const override { return actor.Object().name == name; }
    std::string ToString() const override { return name; }
    static void Describe(Engine::Description<Named>& d) {
        d.Bases<IActorFilter>();
        d.Named("Named");
        d.Authored("name", &Named::name);
    }
};

// A module whose progress leaves traces.
struct Machine : Interactable<PlaceActionInfo, InteractableModule> {
    InteractionMode mode = InteractionMode::Collective;
    int starts = 0;
    bool isRunning = false;

    InteractionMode Mode() const override { return mode; }
    bool AllowStartAction() const override { return true; }
    std::shared_ptr<IAction> CreateAction(const Activity& activity, IActorView& actor) override {
        return Engine::Make<IAction>(activity, *this, actor);
    }
    Engine::Task<> ProgressAsync(Engine::CancellationToken) override {
        struct Running {
            explicit Running(bool& is) : is(is) { is = true; }
            ~Running() { is = false; }
            bool& is;
        } const running(isRunning);
        starts++;
        co_await Engine::Delay(1e9);
    }
    static void Describe(Engine::Description<Machine>& d) {
        d.Bases<InteractableModule>();
        d.Named("Machine");
        DescribeActivities(d);
        d.Authored("mode", &Machine::mode);
    }
};

class Interactions : public testing::Test {
protected:
    Interactions() {
        Engine::RegisterScene();
        Engine::Class::Register<InteractablePlace, Machine, Named>();
    }
    SceneObject& Make(const std::string& record) {
        const std::string name = "Thing" + std::to_string(++things);
        content.Write("Templates/" + name + ".json", record);
        SceneObject& made = Engine::Template(name).Make(root);
        program.Loop().Step(0.02);
        return made;
    }

    ContentFolder content;
    Engine::Program program{content.Options()};
    SceneObject& root = Engine::Scenes::Current().Add("Test").Root();
    Actor guest{root.AddChild("Guest")}, cook{root.AddChild("Cook")};
    int things = 0;
};

} // namespace

TEST_F(Interactions, TakeFreeActivitiesThatFit) {
    auto& place = *Make(R"({"InteractablePlace": {"activities": [
        {"place": "Far", "filter": {"$type": "Named", "name": "Cook"}}, {"place": "Far"}, {"place": "Near"}]},
        "kids": [{"name": "Far", "at": [5, 0, 0]}, {"name": "Near", "at": [1, 0, 0]}]})")
                       .Get<InteractablePlace>();
    const auto placeOf = [&](const std::shared_ptr<IAction>& action) {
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
    place.WatchActions(&root, [&] { heard++; });
    EXPECT_EQ(heard, 3);

    // Those who listen still see what it was like.
    bool wasActive = false;
    place.OnActionStopped.AddListener(&root, [&](IAction* action) { wasActive = action->isActive; });
    first->isActive.Set(true);
    first->Dispose();
    first->Dispose();
    first->isActive.Set(true);
    EXPECT_TRUE(wasActive);
    EXPECT_TRUE(first->IsDisposed());
    EXPECT_FALSE(first->isActive);
    EXPECT_EQ(placeOf(place.TryStartAction(guest, Picking::Fast)), 1);
}

TEST_F(Interactions, NeedTheRightPeopleInEachMode) {
    struct Case {
        const char* mode;
        std::vector<size_t> taken, active;
        bool progresses, waits;
    };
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
        for (int i = 0; i < 4; i++)
            actions.push_back(machine.TryStartAction(guest, Picking::Fast));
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
    EXPECT_EQ(machine.TryStartAction(cook, Picking::Fast), nullptr);
    const auto patient = machine.TryStartAction(guest, Picking::Fast);
    EXPECT_THAT(machine.GetCompanionsFor(cook), ElementsAre(&guest));
    EXPECT_THAT(machine.GetCompanionsFor(guest), IsEmpty());
    EXPECT_NE(machine.TryStartAction(cook, Picking::Fast), nullptr);
}

TEST(ConstructableModule, RisesWhileUnitsWork) {
    Location location(R"({"name": "Room", "ModuleView": {"id": "Rooms"}, "kids": [{"ModuleView": {"id": "Room"},
        "ConstructableModule": {"activities": [{}, {}], "constructionView": "Vacant"}}]})");
    auto& room = location.Module("Room");
    auto& site = *location.Find<ConstructableModule>();
    Actor builder{location->Object().AddChild("Builder")};
    EXPECT_EQ(site.TryStartAction(builder, Picking::Fast), nullptr);

    room.TryGetUpgradeDuration()->Set(100);
    const int level = room.Level();
    room.Upgrade();
    location.program.Loop().Run(1);
    EXPECT_EQ(room.UpgradeDurationRemain(), 100);
    EXPECT_NE(site.Object().Find("Vacant"), nullptr);

    // The frame in which somebody begins doesn't count yet.
    const auto run = [&](int frames) {
        const float before = room.UpgradeDurationRemain();
        for (int i = 0; i < frames; i++)
            location.Step();
        return before - room.UpgradeDurationRemain();
    };
    const auto first = site.TryStartAction(builder, Picking::Fast);
    EXPECT_NEAR(run(60), 1, 0.02);
    const auto second = site.TryStartAction(builder, Picking::Fast);
    EXPECT_NEAR(run(60), 1.25, 0.001);
    EXPECT_NEAR(site.Progress(), 0.0225, 0.001);

    second->isActive.Set(true);
    room.FinishUpgrade();
    EXPECT_EQ(room.Level(), level + 1);
    EXPECT_FALSE(second->isActive);
    location.Step();
    EXPECT_EQ(site.Progress(), 1);
    EXPECT_EQ(site.Object().Find("Vacant"), nullptr);
}
