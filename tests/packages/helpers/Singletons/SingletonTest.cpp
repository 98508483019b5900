#include "packages/helpers/Initialization/InitIndicator.h"
#include "packages/helpers/Initialization/InitUtility.h"
#include "packages/helpers/Singletons/SingletonBehaviour.h"
#include "packages/helpers/Utils/CoroutineBehaviour.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

namespace Korvane::Helpers {
namespace {

using testing::ElementsAre;

struct Clock : SingletonBehaviour<Clock> {
    int hour = 0;
    static void Describe(Engine::Description<Clock>& d) {
        d.Bases<Engine::Component>();
        d.Authored<&Clock::hour>();
    }
};

struct SingletonTest : testing::Test {
    ContentFolder content;
    Engine::Program program{content.Options()};
    Engine::Scenes& scenes = Engine::Scenes::Current();
    Engine::SceneObject& scene = scenes.Add("Main").Root();
    Engine::Trackable listener;
};

TEST_F(SingletonTest, IsFoundWhereItSleeps) {
    Engine::SceneObject& object = scene.AddChild("some clock");
    object.SetActive(false);
    EXPECT_FALSE(Clock::IsInstanced());
    Clock& clock = object.Add<Clock>();
    EXPECT_EQ(Clock::Instance(), &clock);
    scenes.Close(*scenes.Find("Main"));
    program.Loop().Step(0.1);
    EXPECT_EQ(Clock::Instance(), &clock) << "it outlives its scene";
}

TEST_F(SingletonTest, IsMadeWhenMissingAndOnlyOnce) {
    std::vector<Clock*> instances;
    Clock::OnInstanceChanged().AddListener(&listener, [&](Clock* clock) { instances.push_back(clock); });
    Clock* const first = Clock::Instance();
    EXPECT_EQ(first->Object().name, "Clock");
    Engine::SceneObject& second = scene.AddChild("second");
    second.Add<Clock>();
    EXPECT_TRUE(second.IsDestroyed());
    EXPECT_EQ(Clock::Instance(), first);

    first->Object().Destroy();
    program.Loop().Step(0.1);
    EXPECT_THAT(instances, ElementsAre(first, nullptr));
    EXPECT_FALSE(Clock::IsInstanced());
    EXPECT_TRUE(Clock::Instance());
    Clock::Instance()->Object().Destroy();
    program.Loop().Step(0.1);
    program.OnQuit();
    EXPECT_FALSE(Clock::Instance()) << "nothing is made while the player leaves";
}

TEST_F(SingletonTest, IsntMadeForTheFirstTimeWhileThePlayerLeaves) {
    program.OnQuit();
    EXPECT_FALSE(Clock::Instance());
}

TEST_F(SingletonTest, IsMadeFromItsTemplateWhenThereIsOne) {
    Engine::Class::Register<Clock>();
    content.Write("Templates/Korvane/Helpers/Clock.json", R"({"name": "Wall", "Clock": {"hour": 7}})");
    EXPECT_EQ(Clock::Instance()->hour, 7);
    EXPECT_EQ(Clock::Instance()->Object().name, "Clock");
}

TEST_F(SingletonTest, IsNobodyWhenItsTemplateLacksIt) {
    content.Write("Templates/Korvane/Helpers/Clock.json", R"({"name": "Wall"})");
    const size_t before = scenes.Lasting().Children().size();
    EXPECT_FALSE(Clock::Instance());
    EXPECT_EQ(Engine::Log::Entries().back().text, "Clock cannot be instanced.");
    EXPECT_EQ(scenes.Lasting().Children().size(), before);
}

struct Guide : SingletonBehaviour<Guide> {
    static void Describe(Engine::Description<Guide>& d) { d.Bases<Engine::Component>(); }

protected:
    bool Destroyable() const override { return true; }
};

TEST_F(SingletonTest, MayEndWithItsScene) {
    const Engine::Task<Guide*> guide = InitUtility::WhenInstanced<Guide>();
    Engine::SceneObject& object = scene.AddChild("house").AddChild("guide");
    object.Add<Guide>();
    EXPECT_TRUE(guide.IsDone());
    EXPECT_EQ(object.Parent()->name, "house");
    object.Destroy();
    program.Loop().Step(0.1);
    EXPECT_EQ(Guide::Instance()->Object().Parent(), &scene) << "one that is made for whoever asks is no other";
    scenes.Close(*scenes.Find("Main"));
    program.Loop().Step(0.1);
    EXPECT_FALSE(Guide::IsInstanced());
}

struct Sleeper : Engine::Component {
    bool hasClock = false;
    void OnCreate() override { hasClock = Clock::IsInstanced(); }
    static void Describe(Engine::Description<Sleeper>& d) { d.Bases<Engine::Component>(); }
};

TEST_F(SingletonTest, IsCreatedBeforeTheOthersOfItsScene) {
    Engine::Class::Register<Clock, Sleeper>();
    content.Write("Templates/House.json", R"({"name": "House", "Sleeper": {}, "kids": [{"Clock": {}}]})");
    EXPECT_TRUE(Engine::Template("House").Make(scene).Get<Sleeper>()->hasClock);
}

// Two services that get ready in their own time.
template <int Number>
struct Slow : SingletonBehaviour<Slow<Number>>, IInitIndicator {
    bool IsInitialized() const override { return InitIndicator::IsInitialized(*this); }
    Engine::Event<bool>& OnInitialized() override { return onInitialized; }
    void SetReady(bool ready) { InitIndicator::SetInitialized(*this, ready); }
    Engine::Event<bool> onInitialized;
};
using First = Slow<1>;
using Second = Slow<2>;

struct Waiting : InitBehaviour<First, Second> {
    int inits = 0;
    static inline int all = 0;
    void Init(First& first, Second& second) override {
        EXPECT_TRUE(first.IsInitialized() && second.IsInitialized());
        ++inits;
        ++all;
    }
};

TEST_F(SingletonTest, InitComesOnceWhenTheLastDependencyIsReady) {
    Waiting& waiting = scene.AddChild("waiting").Add<Waiting>();
    program.Loop().Step(0.1);
    Second::Instance()->SetReady(true);
    First::Instance()->SetReady(false);
    EXPECT_EQ(waiting.inits, 0);
    First::Instance()->SetReady(true);
    EXPECT_EQ(waiting.inits, 1);
    First::Instance()->SetReady(true);
    EXPECT_EQ(waiting.inits, 1);
    EXPECT_THAT(Engine::Log::Entries().back().text, testing::EndsWith("Slow<1> is initialized again"));

    Waiting& late = scene.AddChild("late").Add<Waiting>();
    InitUtility::Init(late);
    EXPECT_EQ(late.inits, 1) << "at once when all are ready";
}

TEST_F(SingletonTest, InitNeverComesForTheDead) {
    Engine::SceneObject& object = scene.AddChild("waiting");
    object.Add<Waiting>();
    program.Loop().Step(0.1);
    object.Destroy();
    program.Loop().Step(0.1);
    const int before = Waiting::all;
    First::Instance()->SetReady(true);
    Second::Instance()->SetReady(true);
    EXPECT_EQ(Waiting::all, before);
}

Engine::Task<> CountFrames(int& frames) {
    for (;; frames++)
        co_await Engine::NextFrame();
}

TEST_F(SingletonTest, TheRunnerKeepsTasksUntilItEnds) {
    int frames = 0;
    CoroutineBehaviour::Run(CountFrames(frames));
    scenes.Close(*scenes.Find("Main"));
    program.Loop().Run(0.5, 0.1);
    EXPECT_EQ(frames, 5);
    CoroutineBehaviour::Instance()->Object().Destroy();
    program.Loop().Run(0.5, 0.1);
    EXPECT_LE(frames, 6);
    program.OnQuit();
    CoroutineBehaviour::Run(CountFrames(frames));
    const int end = frames;
    program.Loop().Run(0.5, 0.1);
    EXPECT_EQ(frames, end) << "nobody runs anything for a player who leaves";
}

} // namespace
} // namespace Korvane::Helpers
