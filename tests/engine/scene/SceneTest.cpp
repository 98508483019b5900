/*
 * Drives scenes frame by frame and checks when components are created, enabled, started, run,
 * disabled and destroyed, and how objects are moved, placed and copied. Witness notes its
 * callbacks in a shared journal, which the tests empty and compare after each stage, so the order
 * of the notes is what they prove. Other components destroy their own objects, leave tasks behind
 * or act at random. Much of it rests on one rule: creating and enabling happen at once, while
 * starting and the final destruction wait for a step of the loop.
 */
#include "engine/scene/Scene.h"

#include "engine/runtime/Program.h"
#include "engine/runtime/Random.h"
#include "engine/runtime/Scope.h"

#include <gmock/gmock.h>

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> journal;

// Writes down what happens to it.
struct Witness : Component {
    int priority = 0;
    // Run after the note of their own callback, so whatever they cause appears behind it in the
    // journal.
    std::function<void()> onCreate, onStart, onFrame;
    int* number = nullptr;

    void Note(const char* what) { journal.push_back(Object().name + " " + what); }
    void OnCreate() override {
        Note("create");
        if (onCreate)
            onCreate();
    }
    void OnEnable() override { Note("enable"); }
    void OnStart() override {
        Note("start");
        if (onStart)
            onStart();
    }
    void OnFrame() override {
        Note("frame");
        if (onFrame)
            onFrame();
    }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }
    // Lower numbers start earlier: -100 goes before the usual 0. The tests set it after Add, so it
    // must not be read before the step in which the component starts.
    int StartPriority() const override { return priority; }
    static void Describe(Description<Witness>& d) {
        d.Bases<Component>();
        d.Both("priority", &Witness::priority);
        d.Injected(&Witness::number, false);
    }
};

// The journal outlives a single test and so is cleared here. Registration runs again for each
// test, so Register has to bear being called repeatedly with the same classes.
struct SceneTest : testing::Test {
    SceneTest() {
        Class::Register<Component, Witness>();
        journal.clear();
    }
    void Step() { program.Loop().Step(0.01); }
    // Empties the journal as it returns it, so an expectation sees just the notes since the last
    // call. A bare call throws away the notes of the setup.
    std::vector<std::string> Journal() { return std::exchange(journal, {}); }

    Program program;
    SceneObject& root = Scenes::Current().Add("Test").Root();
};

TEST_F(SceneTest, ComponentsLiveInOrder) {
    SceneObject& a = root.AddChild("a");
    a.Add<Witness>();
    EXPECT_THAT(Journal(), ElementsAre("a create", "a enable"));
    Step();
    EXPECT_THAT(Journal(), ElementsAre("a start", "a frame"));
    // The step while disabled adds no frame, and enabling again brings no second start.
    a.Get<Witness>()->SetEnabled(false);
    Step();
    a.Get<Witness>()->SetEnabled(true);
    EXPECT_THAT(Journal(), ElementsAre("a disable", "a enable"));
    Step();
    EXPECT_THAT(Journal(), ElementsAre("a frame"));

    const Ref<SceneObject> object = &a;
    const Ref<Witness> witness = a.Get<Witness>();
    a.Destroy();
    EXPECT_THAT(root.Children(), IsEmpty());
    // Destroy takes the object out of its parent's children at once, but references to it and its
    // own link to the parent hold until the step. In that step it still gets a last frame before
    // it is disabled and destroyed.
    EXPECT_TRUE(witness && object && witness->Object().Parent() == &root);
    Step();
    EXPECT_THAT(Journal(), ElementsAre("a frame", "a disable", "a destroy"));
    EXPECT_FALSE(witness || object);
}

TEST_F(SceneTest, StartsWaitUntilActiveAndFollowPriorityThenAge) {
    SceneObject& a = root.AddChild("a");
    SceneObject& b = root.AddChild("b");
    SceneObject& c = root.AddChild("c");
    SceneObject& d = root.AddChild("d");
    for (SceneObject* each : {&a, &b, &c, &d})
        each->Add<Witness>();
    c.Get<Witness>()->priority = -100;
    // The start of c hides b, and brings another one into being.
    c.Get<Witness>()->onStart = [&] {
        b.SetActive(false);
        root.AddChild("e").Add<Witness>();
    };
    // Destroying itself in the middle of a frame does not disturb the others: d and e still get
    // their frame, and c goes after them.
    c.Get<Witness>()->onFrame = [&] { c.Get<Witness>()->Destroy(); };
    Journal();
    Step();
    // c starts first by its priority and hides b before b's turn, so b does not start. e comes
    // into being during the starts and still starts in this step. Frames ignore priority, so c
    // runs after a.
    EXPECT_THAT(Journal(), ElementsAre("c start", "b disable", "e create", "e enable", "a start", "d start", "e start",
                                       "a frame", "c frame", "d frame", "e frame", "c disable", "c destroy"));
    EXPECT_EQ(c.Get<Witness>(), nullptr);
    b.SetActive(true);
    Step();
    // b is older than d and e but runs last: being enabled again has put it at the back of the
    // line.
    EXPECT_THAT(Journal(), ElementsAre("b enable", "b start", "a frame", "d frame", "e frame", "b frame"));
}

TEST_F(SceneTest, ActivityFollowsTheTree) {
    SceneObject& a = root.AddChild("a");
    SceneObject& b = a.AddChild("b");
    a.SetActive(false);
    b.Add<Witness>();
    EXPECT_THAT(Journal(), ElementsAre("b create"));
    // IsSwitchedOn tells the object's own switch, IsActive also asks its parents. b is on, but
    // stands below a, which is off.
    EXPECT_TRUE(b.IsSwitchedOn() && !b.IsActive());
    EXPECT_EQ(root.GetInChildren<Witness>(), nullptr);
    EXPECT_EQ(root.GetInChildren<Witness>(true), b.Get<Witness>());
    // Leaving the inactive parent enables b right away, without a step, and going back disables it
    // just as promptly.
    b.SetParent(root);
    EXPECT_THAT(Journal(), ElementsAre("b enable"));
    EXPECT_EQ(b.Path(), "b");
    b.SetParent(a);
    EXPECT_THAT(Journal(), ElementsAre("b disable"));
    EXPECT_EQ(root.Find("a/b"), &b);
    EXPECT_EQ(root.Find("a/x"), nullptr);
    // b is a child of a, so this would close the tree into a ring.
    EXPECT_THROW(a.SetParent(b), std::logic_error);
}

TEST_F(SceneTest, SiblingsHaveAnOrder) {
    for (const char* name : {"a", "b", "c"})
        root.AddChild(name);
    const auto order = [&] {
        std::string names;
        for (const SceneObject* child : root.Children())
            names += child->name;
        return names;
    };
    // The index is the place the child has afterwards: a goes from 0 to 1 and "abc" becomes "bac".
    // With -1 it goes to the end, so b makes it "acb".
    root.Children()[0]->SetSiblingIndex(1);
    EXPECT_EQ(order(), "bac");
    root.Children()[0]->SetSiblingIndex(-1);
    EXPECT_EQ(order(), "acb");
    EXPECT_EQ(root.Find("b")->SiblingIndex(), 2);
}

// Compares by distance, since turning leaves small rounding errors that an exact comparison would
// not forgive.
MATCHER_P3(IsAt, x, y, z, "") {
    return (arg - Vector3{float(x), float(y), float(z)}).Length() < 1e-4f;
}

TEST_F(SceneTest, PlacesAddUp) {
    SceneObject& a = root.AddChild("a");
    SceneObject& b = a.AddChild("b");
    a.SetLocal({{10, 0, 0}, Quaternion::Turn({0, 90, 0}), {2, 2, 2}});
    b.SetLocalPosition({0, 0, 1});
    // Scale comes first, then turn, then shift: (0, 0, 1) becomes (0, 0, 2), then (2, 0, 0), then
    // (12, 0, 0).
    EXPECT_THAT(b.Position(), IsAt(12, 0, 0));
    EXPECT_THAT(b.Forward(), IsAt(1, 0, 0));
    // The way back: less the position (12, 0, 0) it is (0, 4, 0), which the turn about y leaves
    // alone, and halving gives (0, 2, 0).
    EXPECT_THAT(b.World().InversePoint({12, 4, 0}), IsAt(0, 2, 0));
    a.SetLocalPosition({0, 0, 0});
    EXPECT_THAT(b.Position(), IsAt(2, 0, 0));
    b.SetPosition({4, 0, 0});
    EXPECT_THAT(b.LocalPosition(), IsAt(0, 0, 2));
    // Keeps the place in the world, so b's own scale must take over the 2 that a gave it. With
    // false, below, the local numbers stay and the place in the world changes instead.
    b.SetParent(root);
    EXPECT_THAT(b.Position(), IsAt(4, 0, 0));
    EXPECT_THAT(b.LocalScale(), IsAt(2, 2, 2));
    b.SetParent(a, false);
    EXPECT_THAT(b.LocalPosition(), IsAt(4, 0, 0));
}

struct Pointer : Component {
    Ref<SceneObject> inside, outside;
    Ref<Witness> witness;
    std::vector<Ref<SceneObject>> list;
    static void Describe(Description<Pointer>& d) {
        d.Bases<Component>();
        d.Authored<&Pointer::inside, &Pointer::outside, &Pointer::witness, &Pointer::list>();
    }
};

TEST_F(SceneTest, CopiesLeadTheirReferencesInside) {
    Class::Register<Pointer>();
    SceneObject& a = root.AddChild("a");
    SceneObject& b = a.AddChild("b");
    a.SetLocalPosition({1, 2, 3});
    b.Add<Witness>().priority = 7;
    b.SetActive(false);
    auto& pointer = a.Add<Pointer>();
    pointer.inside = &b;
    pointer.outside = &root;
    pointer.witness = b.Get<Witness>();
    pointer.list = {&a, &root};
    Journal();

    int number = 5;
    Scope scope;
    scope.Instance(number);
    // Without a parent given, the copy goes beside the original. The scope fills the injected
    // fields of the copied components and hands out the address of number itself, not of a
    // duplicate.
    SceneObject& copy = a.Copy(nullptr, &scope);

    EXPECT_THAT(Journal(), ElementsAre("b create"));
    EXPECT_EQ(copy.name, "a");
    EXPECT_EQ(copy.Parent(), &root);
    EXPECT_EQ(copy.LocalPosition(), Vector3(1, 2, 3));
    SceneObject& inner = *copy.Find("b");
    EXPECT_FALSE(inner.IsSwitchedOn());
    EXPECT_EQ(inner.Get<Witness>()->priority, 7);
    EXPECT_EQ(inner.Get<Witness>()->number, &number);
    const auto& copied = *copy.Get<Pointer>();
    // References to something within the copied tree are led to its counterpart in the copy, those
    // to something outside stay as they were. This holds for components and lists too: list[0]
    // pointed at a and now points at the copy.
    EXPECT_EQ(copied.inside, &inner);
    EXPECT_EQ(copied.outside, &root);
    EXPECT_EQ(copied.witness, inner.Get<Witness>());
    EXPECT_EQ(copied.list[0], &copy);
    EXPECT_EQ(copied.list[1], &root);
}

TEST_F(SceneTest, ScenesStandSideBySide) {
    Scenes& scenes = Scenes::Current();
    Scene& second = scenes.Add("Second");
    second.Root().AddChild("x").Add<Witness>();
    SceneObject& kept = second.Root().AddChild("kept");
    kept.Add<Witness>();
    // Moving to the lasting scene saves this object from the closing of its former one.
    kept.SetParent(scenes.Lasting());
    EXPECT_EQ(&kept.GetScene(), &scenes.Lasting().GetScene());
    EXPECT_EQ(scenes.Active().Name(), "Test");
    EXPECT_EQ(scenes.FindAll<Witness>().size(), 2);
    EXPECT_NE(scenes.FindObject("x"), nullptr);
    Journal();
    scenes.SetActive(second);
    scenes.Close(second);
    EXPECT_EQ(scenes.Find("Second"), nullptr);
    EXPECT_EQ(scenes.Active().Name(), "Test");
    Step();
    // x was closed before its first step, so it is disabled and destroyed without having started.
    EXPECT_THAT(Journal(), ElementsAre("kept start", "kept frame", "x disable", "x destroy"));
}

// Whatever a component does to itself from its own callback, it runs on to the end.
TEST_F(SceneTest, AComponentMayDestroyItsOwnObject) {
    struct Doomed : Component {
        // Long enough to live on the heap, so reading it after the component was freed would be
        // likely to show.
        std::string text = "a text too long for the small buffer";
        void OnFrame() override { GoAsync().Forget(); }
        // Runs straight through to the co_await within OnFrame, so the text is still noted after
        // Destroy. The component is gone before the next frame, and the rest is not reached.
        Task<> GoAsync() {
            Object().Destroy();
            journal.push_back(text);
            co_await NextFrame();
            journal.push_back("never");
        }
        // Reads the name from the object, which therefore has to outlive its components.
        ~Doomed() { journal.push_back(Object().name + " gone"); }
    };
    root.AddChild("doomed").Add<Doomed>();
    Step();
    Step();
    EXPECT_THAT(Journal(), ElementsAre("a text too long for the small buffer", "doomed gone"));
}

// Whoever was working there cleans up when he is stopped, and may add something.
TEST_F(SceneTest, WhatATaskLeavesInADyingSceneDiesWithIt) {
    struct Worker : Component {
        void OnStart() override { Work().Forget(); }
        Task<> Work() {
            // Lives in the coroutine and is destroyed when the task is stopped, which is the one
            // way out of a wait that cannot come true. It then adds a child to Hall, which is
            // already being destroyed.
            struct Tidy {
                SceneObject& place;
                ~Tidy() { place.AddChild("Broom").Add<Witness>(); }
            } tidy{*Object().Parent()};
            co_await Until([] { return false; });
        }
    };
    root.AddChild("Hall").AddChild("Worker").Add<Worker>();
    Step();
    root.Find("Hall")->Destroy();
    Step();
    Step();
    // Broom is created and enabled but gets no start, and is taken down together with the place it
    // was put in.
    EXPECT_THAT(Journal(), ElementsAre("Broom create", "Broom enable", "Broom disable", "Broom destroy"));
}

TEST_F(SceneTest, WhatIsMadeInAFrameStartsBeforeItIsDrawn) {
    Witness& maker = root.AddChild("maker").Add<Witness>();
    maker.onFrame = [&] { maker.Object().AddChild("made").Add<Witness>(); };
    const Trackable painter;
    program.Loop().On(Phase::Draw).AddListener(&painter, [] { journal.push_back("drawn"); });
    Step();
    // The new object starts within the same step and before drawing, but gets no frame of its own
    // yet.
    EXPECT_THAT(Journal(), ElementsAre("maker create", "maker enable", "maker start", "maker frame", "made create",
                                       "made enable", "made start", "drawn"));
}

// Objects that do anything to each other from any callback, thousands of times.
struct Wild : Component {
    static inline int alive = 0, on = 0;
    bool isOn = false, isStarted = false;

    Wild() { alive++; }
    ~Wild() { alive--; }
    void OnCreate() override { Act(); }
    void OnEnable() override {
        // The exchange sets the flag and yields the old one, so enabling twice in a row fails
        // here. Flag and count are brought up to date before Act, because Act may switch off this
        // very component and come back through OnDisable.
        EXPECT_FALSE(std::exchange(isOn, true));
        on++;
        Act();
    }
    void OnStart() override {
        EXPECT_TRUE(isOn && !std::exchange(isStarted, true));
        Act();
    }
    void OnFrame() override {
        EXPECT_TRUE(isOn && isStarted);
        Act();
    }
    void OnDisable() override {
        EXPECT_TRUE(std::exchange(isOn, false));
        on--;
        Act();
    }
    void OnDestroy() override { EXPECT_FALSE(isOn); }
    static void Describe(Description<Wild>& d) { d.Bases<Component>(); }

    void Act() {
        // Searched afresh on each call, inactive ones included, since earlier actions may have
        // destroyed what an older list pointed to.
        const std::vector<Wild*> all = Scenes::Current().FindAll<Wild>(true);
        if (all.empty())
            return;
        Wild& other = *all[size_t(Random::Range(0, int(all.size())))];
        SceneObject& object = other.Object();
        // What is done here can set off callbacks that call Act again. Most numbers do nothing,
        // which keeps such chains short.
        switch (Random::Range(0, 40)) {
        case 0:
            return object.Destroy();
        case 1:
            return other.Destroy();
        case 2:
            return object.SetActive(!object.IsSwitchedOn());
        case 3:
            return other.SetEnabled(!other.IsEnabled());
        case 4:
            // Leaves out the moves that would put an object below itself or below its own child.
            if (&object != &Object() && !object.IsBelow(Object()) && Object().Parent())
                Object().SetParent(object);
            return;
        case 5:
            // Holds back growth. A copy may bring a whole subtree, so the count can still pass
            // 300, and then the test removes a child of root with everything below it.
            if (alive < 300)
                object.Copy();
            return;
        case 6:
            if (alive < 300)
                object.AddChild("child").Add<Wild>();
            return;
        default:
            return;
        }
    }
};

TEST_F(SceneTest, LivesThroughAnything) {
    Class::Register<Wild>();
    for (int i = 0; i < 500; i++) {
        if (Wild::on < 50)
            root.AddChild("new").Add<Wild>();
        if (Wild::alive > 300)
            root.Children().front()->Destroy();
        Step();
        int active = 0;
        for (const Wild* const wild : Scenes::Current().FindAll<Wild>())
            active += wild->IsActive();
        // Compares two independent counts: the active components found in the tree, and those
        // whose callbacks say that they are on.
        ASSERT_EQ(active, Wild::on);
    }
    Scenes::Current().Close(root.GetScene());
    Step();
    EXPECT_EQ(Wild::alive, 0);
}

} // namespace
} // namespace Engine
