/*
 * Checks a Scope, which makes objects and hands them what their constructors or descriptions ask
 * for, looking in its parent for what it lacks. It also runs entry points: they are started,
 * ticked by the program's loop, and disposed of when the scope ends. The objects write into a
 * global journal, which shows the order of these events.
 */
#include "engine/runtime/Scope.h"

#include "engine/runtime/Program.h"
#include "engine/runtime/Task.h"

#include <gmock/gmock.h>

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Global, so that destructors can still write to it after the scope is gone. The fixture empties
// it before each test.
std::vector<std::string> journal;

struct ScopeTest : testing::Test {
    ScopeTest() { journal.clear(); }
    Program program;
};

struct Clock_ {
    virtual ~Clock_() = default;
    int hour = 12;
};
struct Info {
    std::string name = "bed";
};
struct Slot : Trackable {
    int level = 3;
};
struct Missing {};

struct Controller : Trackable {
    // Each kind of parameter asks in its own way: a reference must be found, a pointer may stay
    // null, a vector takes all that fit, and Scope& is the scope that makes the object.
    Controller(const Info& info, Slot& slot, Clock_* clock, Missing* missing, int count, std::string text,
               const std::vector<Info*>& all, std::shared_ptr<Slot> shared, Scope& scope)
        : info(info), slot(slot), clock(clock), missing(missing), count(count), text(text), all(all), shared(shared),
          scope(scope) {}
    const Info& info;
    Slot& slot;
    Clock_* clock;
    Missing* missing;
    int count;
    std::string text;
    std::vector<Info*> all;
    std::shared_ptr<Slot> shared;
    Scope& scope;
};

TEST_F(ScopeTest, HandsAConstructorWhatItNames) {
    Info first, second;
    Clock_ clock;
    Scope game;
    game.Instance(first);
    game.Instance(clock);
    // The parent has an Info as well, but a single request takes the nearest one, while the vector
    // gets those of both scopes, the parent's first.
    Scope location(&game);
    location.Instance(second);
    location.Instance(std::make_shared<Slot>());
    location.Value(7);
    location.Value(std::string("seven"));
    location.Single<Controller>();

    const Controller& made = location.Get<Controller>();

    EXPECT_EQ(&made.info, &second);
    EXPECT_EQ(made.slot.level, 3);
    EXPECT_EQ(made.clock, &clock);
    EXPECT_EQ(made.missing, nullptr);
    EXPECT_EQ(made.count, 7);
    EXPECT_EQ(made.text, "seven");
    EXPECT_THAT(made.all, ElementsAre(&first, &second));
    // The shared_ptr and the reference lead to the same Slot, not to a second one.
    EXPECT_EQ(made.shared.get(), &made.slot);
    EXPECT_EQ(&made.scope, &location);
    EXPECT_EQ(&location.Get<Controller>(), &made);
    // A parent doesn't see what is registered in its child.
    EXPECT_EQ(game.Find<Controller>(), nullptr);
}

struct Left;
struct Right : Trackable {
    explicit Right(Left&) {}
};
// Left and Right need each other, so neither can be made first. The scope must notice the circle
// instead of recursing without end.
struct Left : Trackable {
    explicit Left(Right&) {}
};
struct Needy : Trackable {
    explicit Needy(Missing&) {}
};

// Gives the message of a logic_error, or an empty text if nothing was thrown.
template <class F>
std::string Complaint(F f) {
    try {
        f();
    } catch (const std::logic_error& error) {
        return error.what();
    }
    return "";
}

TEST_F(ScopeTest, SaysWhatIsMissingAndWhatNeedsItself) {
    Scope scope;
    scope.Single<Needy>();
    scope.Single<Left>();
    scope.Single<Right>();
    EXPECT_THAT(Complaint([&] { scope.Get<Needy>(); }), testing::AllOf(HasSubstr("Needy"), HasSubstr("Missing")));
    EXPECT_THAT(Complaint([&] { scope.Get<Left>(); }), HasSubstr("needs itself"));
    EXPECT_THAT(Complaint([&] { scope.Get<Missing>(); }), HasSubstr("Missing"));
}

struct Guest : Trackable {
    explicit Guest(int number) : number(number) {}
    int number;
};

TEST_F(ScopeTest, TransientsSeeTheAskingScopeAndSinglesTheirOwn) {
    struct Home : Trackable {
        explicit Home(int number) : number(number) {}
        int number;
    };
    Scope outer;
    outer.Value(1);
    outer.Transient<Guest>();
    outer.Single<Home>();
    Scope inner(&outer);
    inner.Value(2);

    // Guest is registered in outer but made with the 2 of the asking scope. Home is a single of
    // outer and must not depend on who asks first, so it gets 1.
    EXPECT_EQ(inner.Get<Guest>().number, 2);
    EXPECT_NE(&inner.Get<Guest>(), &inner.Get<Guest>());
    EXPECT_EQ(inner.Get<Home>().number, 1);
    EXPECT_EQ(inner.MakeOne<Guest>()->number, 2);
}

struct Shape {
    virtual int Corners() const = 0;
    virtual ~Shape() = default;
};
struct Round : Trackable, Shape {
    int Corners() const override { return 0; }
};

TEST_F(ScopeTest, FindsByInterfaceAndMakesWhatAFactoryDecides) {
    Scope scope;
    scope.Single<Round, Shape>();
    // Shape is the second base of Round, so its pointer may differ from that of the whole object.
    // The scope has to convert it rather than reinterpret it.
    EXPECT_EQ(scope.Find<Shape>(), &scope.Get<Round>());

    Scope other;
    // The factory gets the asking scope and can have it make a Round, though Round itself isn't
    // registered there.
    other.Factory<Shape>([](Scope& asking) { return asking.MakeOne<Round>(); });
    const std::shared_ptr<Shape> made = other.MakeOne<Shape>();
    EXPECT_NE(dynamic_cast<Round*>(made.get()), nullptr);
    EXPECT_EQ(Complaint([&] { Scope().MakeOne<Shape>(); }).empty(), false);

    // Registered under the interface alone, the object can't be found by its own type.
    other.InstanceOnlyAs<Shape>(std::make_shared<Round>());
    EXPECT_EQ(other.Find<Round>(), nullptr);
    EXPECT_NE(other.Find<Shape>(), nullptr);
}

struct Table {
    virtual ~Table() = default;
    static void Describe(Description<Table>&) {}
};
struct UnitsTable : Table {
    static void Describe(Description<UnitsTable>& d) { d.Bases<Table>(); }
};
struct Reader : Trackable {
    UnitsTable* units = nullptr;
    Round* round = nullptr;
    std::vector<Table*> tables;
    static void Describe(Description<Reader>& d) {
        d.Injected(&Reader::tables, &Reader::units);
        // With false the member is optional: it stays null if nothing is found, while a missing
        // UnitsTable is an error.
        d.Injected(&Reader::round, false);
    }
};

TEST_F(ScopeTest, FollowsDescriptions) {
    Class::Register<Table, UnitsTable>();
    Scope scope;
    // The pointer is typed as the base, so finding the object as UnitsTable depends on its real
    // type and the descriptions.
    const std::shared_ptr<Table> table = std::make_shared<UnitsTable>();
    scope.Instance(table);
    EXPECT_EQ(scope.Find<UnitsTable>(), table.get());
    EXPECT_EQ(scope.Find<Table>(), table.get());

    Reader reader;
    scope.Inject(reader);
    EXPECT_EQ(reader.units, table.get());
    EXPECT_EQ(reader.round, nullptr);
    EXPECT_THAT(Complaint([&] { Scope().Inject(reader); }), HasSubstr("UnitsTable"));
    EXPECT_EQ(scope.MakeOne<Reader>()->units, table.get());

    Scope inner(&scope);
    const auto second = std::make_shared<Table>();
    inner.Instance(second);
    for (int i = 0; i < 2; ++i) // whoever is injected again doesn't get them twice
        inner.Inject(reader);
    // The table came in with the first injection, and the inner scope adds just its own.
    EXPECT_THAT(reader.tables, testing::ElementsAre(table.get(), second.get()));
}

// The scope calls those of these methods that a type has: Later below has neither Tick nor
// Dispose.
struct Loud : Trackable {
    ~Loud() { journal.push_back("~Loud"); }
    void Start() { journal.push_back("start"); }
    void Tick() { journal.push_back("tick"); }
    void PhysicsTick() { journal.push_back("physics"); }
    void Dispose() { journal.push_back("dispose"); }
};
struct Later : Trackable {
    // The parameter makes Loud come first, and so be destroyed last.
    explicit Later(Loud&) {}
    ~Later() { journal.push_back("~Later"); }
    // The failure is logged, and StartAsync of the same object still runs.
    void Start() { throw std::runtime_error("broken"); }
    Task<> StartAsync(CancellationToken) {
        journal.push_back("async");
        co_await NextFrame();
        journal.push_back("async goes on");
        try {
            co_await Delay(1000);
        } catch (const Cancelled&) {
            journal.push_back("cancelled");
        }
    }
};

TEST_F(ScopeTest, EntryPointsStartTickAndGoInReverse) {
    {
        Scope scope;
        scope.EntryPoint<Loud>();
        scope.EntryPoint<Later>();
        scope.OnBuild([](Scope&) { journal.push_back("build"); });
        scope.Start();
        // The exchange empties the journal, so each check sees just what happened since the last.
        EXPECT_THAT(std::exchange(journal, {}), ElementsAre("build", "start", "async"));
        EXPECT_THAT(Log::Entries().back().text, HasSubstr("broken"));

        // 0.02 s is exactly one physics step, which comes before the tick. The wait for the next
        // frame ends after the tick's callbacks.
        program.Loop().Step(0.02);
        EXPECT_THAT(std::exchange(journal, {}), ElementsAre("physics", "tick", "async goes on"));
    }
    // Tasks are cancelled first, then objects are disposed of, and last they are destroyed in
    // reverse order, so whatever runs before that can still use them.
    EXPECT_THAT(std::exchange(journal, {}), ElementsAre("cancelled", "dispose", "~Later", "~Loud"));
    // Nothing is journaled any more, so the ended scope has left no callback in the loop.
    program.Loop().Step(0.02);
    EXPECT_THAT(journal, ElementsAre());
}

TEST_F(ScopeTest, AScopeMayEndInItsOwnTickAndTakesItsChildrenAlong) {
    struct Ender : Trackable {
        explicit Ender(Scope& scope) : scope(scope) {}
        void Tick() {
            // End disposes at once, in the child scope too, but the objects are destroyed after
            // this Tick has returned. Otherwise Ender would be gone while its own method still
            // runs.
            scope.End();
            journal.push_back("after");
        }
        Scope& scope;
    };
    Scope outer;
    outer.EntryPoint<Ender>();
    outer.EntryPoint<Loud>();
    Scope inner(&outer);
    inner.EntryPoint<Loud>();
    outer.Start();
    inner.Start();
    journal.clear();
    // 0.01 s is too short for a physics step. Ender ticks first and ends both scopes, so neither
    // Loud gets to tick.
    program.Loop().Step(0.01);
    EXPECT_THAT(journal, ElementsAre("dispose", "dispose", "after", "~Loud", "~Loud"));
    EXPECT_EQ(inner.Find<Loud>(), nullptr);
}

} // namespace
} // namespace Engine
