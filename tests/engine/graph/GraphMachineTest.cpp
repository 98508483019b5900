// How guests of a small inn live by their graphs, frame by frame.
#include "Inn.h"
#include "engine/scene/Template.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Engine;
using Inn::EventCome;
using Inn::EventJob;
using Inn::Guest;
using Inn::JobId;
using Inn::Room;
using Inn::RoomId;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Each test gets a content folder, a program and an empty inn of its own. The order of the members
// matters: the program is built from the folder's options, and the scene is added once the program
// is there.
class GraphMachineTest : public testing::Test {
protected:
    // The members are made before this body runs, so the program already exists when the inn is
    // registered.
    GraphMachineTest() { Inn::Register(); }

    // A guest who lives by these members of a graph.
    Guest& Invite(const std::string& members, const std::string& with = "{}") {
        // The number rises before anything is written or can fail, so even a refused guest uses
        // one up. The first call gives Day1 and "Guest 1", names the tests expect in messages.
        const std::string number = std::to_string(++invited);
        folder.Write("Resources/Graphs/Day" + number + ".json", R"({"$type": "Engine.Graph", )" + members + "}");
        folder.Write("Templates/Guest" + number + ".json", R"({"name": "Guest )" + number +
                                                               R"(", "Guest": {}, "GraphVariables": {},
            "GraphMachine": {"graph": "Graphs/Day)" + number + R"(", "with": )" +
                                                               with + "}}");
        // Start values that don't fit make this throw, so the caller gets no guest. The reference
        // holds only while the guest's object lives.
        return *Template("Guest" + number).Make(inn).Get<Guest>();
    }
    // The id must be one of RoomId::All, since any other name gives a null id. With the default of
    // one place, a single user fills the room.
    Room& Build(const char* id, int places = 1) {
        Room& room = inn.AddChild(id).Add<Room>();
        room.id = RoomId::FindNamed(id);
        room.places = places;
        return room;
    }
    void Run(double seconds) { program.Loop().Run(seconds, 0.05); }
    // Guests answer within this call, so tests can read what they did right after it, without
    // another frame.
    static void Announce(const char* job) { EventJob::Trigger(JobId::FindNamed(job), 1); }

    ContentFolder folder;
    Program program{folder.Options()};
    SceneObject& inn = Scenes::Current().Add("Inn").Root();
    int invited = 0;
};

} // namespace

// The first try finds no Bed, a full Table and no Bath, and then waits. At 4.8 s the wait of 5 s
// still runs; by 5.3 s it has ended, and the second try finds the Table free.
TEST_F(GraphMachineTest, TriesLineByLineUntilSomethingBegins) {
    Room& table = Build("Table");
    Guest& guest = Invite(R"G("on": {"Start": "think", "own EventUsed": "think"}, "do": {
        "think": ["needs", "TryUse(Bath)", "Wait(5)", "think"],
        "needs": ["if CurrentRoom.Id is Table: Stop", "TryUse(Bed)", "TryUse(Table, again: true)"]})G");
    // This still comes in time, because the list of Start runs in the first frame and not when the
    // guest is made.
    table.places = 0;
    Run(4.8);
    EXPECT_THAT(guest.did, ElementsAre());
    table.places = 1;
    Run(0.5);
    EXPECT_THAT(guest.did, ElementsAre("Use Table again"));
    // When the meal ends after ten seconds, EventUsed makes him think again. CurrentRoom is the
    // Table, so he stops. The free Bath proves that Stop in "needs" ends the whole thought: if it
    // ended "needs" alone, the next line would take him to the Bath.
    Build("Bath");
    Run(20); // He has eaten meanwhile, and stays where he is.
    EXPECT_THAT(guest.did, ElementsAre("Use Table again"));
}

// Ring() triggers EventCome in the middle of the list, yet his own answers are held back until
// that list has ended with Go. Hence both 'then' come behind "Go Bed". The other guest hears both
// rings too, but not as his own.
TEST_F(GraphMachineTest, ThinksOneThoughtAtATime) {
    Guest& guest = Invite(R"G("on": {
        "EventJob": ["Ring()", "Say('first')", "Ring()", "Go(Bed)"],
        "own EventCome": ["Say('then')", "Stop"]})G");
    Guest& other = Invite(R"G("on": {"own EventCome": ["Say('not me')", "Stop"],
        "EventCome": ["if not $event.unit is Self: Say('somebody')", "Stop"]})G");
    Run(0.1);
    Announce("Dinner");
    EXPECT_THAT(guest.did, ElementsAre("'first'", "Go Bed", "'then'", "'then'"));
    EXPECT_THAT(other.did, ElementsAre("'somebody'", "'somebody'"));
}

// Two lists can wait side by side, and beginning a verb ends their waits. Start waits until 1.0 s,
// while Dinner at 0.1 s waits until 2.1 s without disturbing it. The second Dinner, at 1.6 s,
// moves that to 3.6 s, so nothing is said by 3.1 s. After the third, Night begins Go one second
// into the wait, and 'job' isn't said again.
TEST_F(GraphMachineTest, WhatBeginsEndsAllWaits) {
    Guest& guest = Invite(R"G("on": {
        "Start": ["Wait(1)", "Say('start')", "Wait(0)", "Say('next')", "Stop"],
        "EventJob": ["if $event.id is Night: Go(Bed)", "Wait(2)", "Say('job')", "Stop"]})G");
    Run(0.1);
    Announce("Dinner");
    Run(1.5);
    EXPECT_THAT(guest.did, ElementsAre("'start'", "'next'"));
    Announce("Dinner"); // the same wait begins anew
    Run(1.5);
    EXPECT_THAT(guest.did, ElementsAre("'start'", "'next'"));
    Run(2);
    EXPECT_THAT(guest.did, ElementsAre("'start'", "'next'", "'job'"));
    Announce("Dinner");
    Run(1);
    Announce("Night");
    Run(5);
    EXPECT_THAT(guest.did, ElementsAre("'start'", "'next'", "'job'", "Go Bed"));
}

// The list leads back to itself, so if Wait(0) went on within the same frame it would never end.
// One 'tick' for each step shows that it goes on exactly one frame later.
TEST_F(GraphMachineTest, WaitZeroComesWithTheNextFrame) {
    Guest& guest = Invite(R"G("on": {"Start": "count"}, "do": {"count": ["Say('tick')", "Wait(0)", "count"]})G");
    for (size_t frame = 1; frame <= 3; frame++) {
        program.Loop().Step(0.05);
        EXPECT_EQ(guest.did.size(), frame);
    }
}

TEST_F(GraphMachineTest, WhoHasLeftDoesNothingMore) {
    Guest& guest = Invite(R"G("on": {
        "Start": ["Wait(0.2)", "Say('late')", "Stop"],
        "own EventCome": ["Leave()"],
        "EventJob": ["Say('job')", "Stop"]})G");
    // The reference turns false once the guest is gone, which a plain pointer couldn't tell.
    const Ref<Guest> left = &guest;
    Run(0.1);
    // All this happens early in one frame. The first ring makes him leave; the job and the second
    // ring reach him while his object still exists, and must not be answered. The step of 0.3 s
    // also makes his wait of 0.2 s due in that frame.
    program.Loop().On(Phase::Input).AddListenerOnce(&inn, [&] {
        guest.Ring();
        Announce("Dinner");
        guest.Ring();
    });
    // What he did is copied late in the same frame, because after the step the guest no longer
    // exists.
    std::vector<std::string> did;
    program.Loop().On(Phase::Late).AddListenerOnce(&inn, [&] { did = guest.did; });
    program.Loop().Step(0.3);
    EXPECT_THAT(did, ElementsAre("Leave"));
    EXPECT_FALSE(left);
}

// He is switched off with half a second of his wait left. Had it been kept, 'later' would come
// within the 0.8 s after his return. Instead Start runs again and waits a full second, so 'later'
// shows at 1.3 s. The Dinner announced meanwhile is lost, not kept for him.
TEST_F(GraphMachineTest, WhoIsSwitchedOffForgetsHisWaitsAndStartsAnew) {
    Guest& guest = Invite(R"G("on": {"Start": ["Say('start')", "Wait(1)", "Say('later')", "Stop"],
        "EventJob": ["Say('job')", "Stop"]})G");
    Run(0.5);
    guest.Object().SetActive(false);
    Run(2);
    Announce("Dinner");
    guest.Object().SetActive(true);
    Run(0.8);
    EXPECT_THAT(guest.did, ElementsAre("'start'", "'start'"));
    Run(0.5);
    EXPECT_THAT(guest.did, ElementsAre("'start'", "'start'", "'later'"));
}

// Fail() ends "eat" before 'good', but the list that called it goes on with 'hungry', and the
// other guest is not affected. The log names the graph, the list with its line counted from one,
// the guest and the text of the exception.
TEST_F(GraphMachineTest, AFailureEndsItsListOnly) {
    Guest& guest = Invite(R"G("on": {"EventJob": ["eat", "Say('hungry')", "Stop"]},
        "do": {"eat": ["Say('soup')", "Fail()", "Say('good')"]})G");
    Guest& other = Invite(R"G("on": {"EventJob": ["Say('job')", "Stop"]})G");
    Run(0.1);
    Announce("Dinner");
    EXPECT_THAT(guest.did, ElementsAre("'soup'", "'hungry'"));
    EXPECT_THAT(other.did, ElementsAre("'job'"));
    EXPECT_EQ(Log::Entries().back().text, "Day1: eat[2], Guest 1: Fail(): the soup is gone");
}

// Each ring is answered by another ring, so the chain has to be cut by the machine. The log entry
// then carries the story of what ran, with the line that kept repeating.
TEST_F(GraphMachineTest, AnswersToOneselfEnd) {
    Guest& guest = Invite(R"G("on": {"EventJob": ["Ring()", "Stop"], "own EventCome": ["Ring()", "Stop"]})G");
    Run(0.1);
    Announce("Dinner");
    ASSERT_FALSE(Log::Entries().empty());
    EXPECT_THAT(Log::Entries().back().text, HasSubstr("Guest 1 answers himself without end. Day1:\n"));
    EXPECT_THAT(Log::Entries().back().text, HasSubstr("own EventCome[1] Ring() -> done"));
    // His graph neither speaks nor begins a verb, so this is the only entry. The guest himself can
    // still be used.
    guest.Say("well");
    EXPECT_THAT(guest.did, ElementsAre("'well'"));
}

// Each Turns in a graph counts for itself, and for each guest apart. The first guest's second line
// gives Bed, then Bath; the newcomer's same line starts at Bed. Night uses the first line, whose
// count is still zero for both, so both get Bed. Nine places keep a full room from changing the
// result.
TEST_F(GraphMachineTest, EachNodeOfEachUnitHasItsOwnMemory) {
    Build("Bed", 9);
    Build("Bath", 9);
    const std::string day = R"G("variables": {"rooms": []}, "on": {
        "EventJob": ["if $event.id is Night: Turns($rooms, Self)", "Turns($rooms, Self)", "Stop"]})G";
    Guest& one = Invite(day, R"({"rooms": ["Bed", "Bath"]})");
    Run(0.1);
    Announce("Dinner");
    Guest& other = Invite(day, R"({"rooms": ["Bed", "Bath"]})");
    Run(0.1);
    Announce("Dinner");
    Announce("Night");
    EXPECT_THAT(one.did, ElementsAre("Use Bed", "Use Bath", "Use Bed"));
    EXPECT_THAT(other.did, ElementsAre("Use Bed", "Use Bed"));
}

TEST_F(GraphMachineTest, StartValuesAreCheckedWithTheTemplate) {
    const std::string day = R"G("variables": {"room": "Bath"}, "on": {"Start": "Go($room)"})G";
    // Gives the message of the exception, or an empty text when the guest could be made.
    const auto complaint = [&](const std::string& with) {
        try {
            Invite(day, with);
            return std::string();
        } catch (const std::exception& failure) {
            return std::string(failure.what());
        }
    };
    EXPECT_THAT(complaint(R"({"room": "Bad"})"), HasSubstr("GraphMachine.with.room: there is no RoomId 'Bad'"));
    EXPECT_THAT(complaint(R"({"rom": "Bath"})"), HasSubstr("GraphMachine.with.rom: Day2 has no such variable"));
    EXPECT_EQ(complaint(R"({"room": "Bed"})"), "");
    Run(0.1);
    // The refused guests left nobody behind who would be found first. The start value Bed has
    // replaced the graph's own Bath.
    EXPECT_THAT(Scenes::Current().FindFirst<Guest>()->did, ElementsAre("Go Bed"));
}

TEST_F(GraphMachineTest, KnowsWhatTheProgramKeeps) {
    // Its name makes these variables known to graphs as $inn, while $unit reads the variables on
    // the guest's own object.
    GraphVariables& shared = inn.Add<GraphVariables>();
    FromJson(shared, Json::Parse(R"({"name": "inn"})"), Form::Authored);
    // The list is handed over while empty and filled later through this same pointer; the graph
    // sees the new entry without another Set.
    const auto jobs = std::make_shared<GraphList>();
    shared.Set("jobs", jobs);
    Guest& guest = Invite(R"G("on": {"EventJob": [
        "if $unit.food < 50: Say('hungry')", "if not $unit.food < 50: Say('full')",
        "if Dinner in $inn.jobs: Say('dinner')", "Stop"]})G");
    Run(0.1);
    Announce("Night"); // what isn't known is neither less nor more
    jobs->push_back(GraphForm<JobId*>::To(JobId::FindNamed("Dinner")));
    guest.Object().Get<GraphVariables>()->Set("food", 20.0);
    Announce("Night");
    EXPECT_THAT(guest.did, ElementsAre("'full'", "'hungry'", "'dinner'"));
    // No variable inn.job is registered, and inn.jobs holds a list of JobId, so a number doesn't
    // fit it. Both are refused with the same kind of exception.
    EXPECT_THROW(shared.Set("job", 5), std::logic_error);
    EXPECT_THROW(shared.Set("jobs", 5), std::logic_error);
}

// The story names each line that ran, counts the lines skipped before it, and ends with what he
// waits for and the variables his graph reads. A variable nobody has set shows as none.
TEST_F(GraphMachineTest, TellsWhyHeStandsThere) {
    Guest& guest = Invite(R"G("variables": {"tired": false}, "on": {
        "Start": ["if $tired: Go(Bed)", "Stop"],
        "EventJob": ["if $tired: Go(Bed)", "Wait(2)", "needs", "Stop"]}, "do": {
        "needs": ["if $unit.food > 50: Stop", "if $tired: Stop", "TryUse(Table)"]})G");
    Run(0.1);
    Announce("Dinner");
    Run(1);
    const GraphMachine& machine = *guest.Object().Get<GraphMachine>();
    EXPECT_EQ(machine.Story(), "1.0 s ago  EventJob\n"
                               "1.0 s ago    EventJob[2] Wait(2) -> waits (after 1 line that doesn't apply)\n"
                               "goes on in 1.0 s behind EventJob[2] Wait(2)\n"
                               "tired=false  unit.food=none");
    // With 31.5 neither condition in "needs" holds, and no Table was built, so TryUse finds
    // nothing. The thought then returns to EventJob and ends at its fourth line.
    guest.Object().Get<GraphVariables>()->Set("food", 31.5);
    Run(2);
    EXPECT_THAT(machine.Story(),
                HasSubstr("needs[3] TryUse(Table) -> finds nothing (after 2 lines that don't apply)\n"));
    EXPECT_THAT(machine.Story(), HasSubstr("EventJob[4] Stop -> stops\n"
                                           "waits for nothing but events\n"
                                           "tired=false  unit.food=31.5"));
}

// A value made from a component stands for the whole object: it equals values made from its other
// parts, and As finds any part the object has, or null.
TEST(GraphValueTest, PartsOfOneObjectAreEqual) {
    Program program;
    SceneObject& root = Scenes::Current().Add("Inn").Root();
    SceneObject& object = root.AddChild("Guest");
    Guest& guest = object.Add<Guest>();
    Room& room = object.Add<Room>();
    const GraphValue whole = GraphValue::Of(&object), part = GraphValue::Of(&guest);
    EXPECT_EQ(whole, part);
    EXPECT_EQ(part, GraphValue::Of(&room));
    EXPECT_NE(part, GraphValue::Of(&root));
    EXPECT_EQ(whole.As<Room>(), &room);
    EXPECT_EQ(part.As<SceneObject>(), &object);
    EXPECT_EQ(part.As<GraphMachine>(), nullptr);
    EXPECT_TRUE(part.IsIn({GraphValue(5.0), whole}));

    // The value was made before the object went and is not told about it. After the next step it
    // must equal an empty value, count as false and give null.
    object.Destroy();
    program.Loop().Step(0.1);
    EXPECT_EQ(part, GraphValue());
    EXPECT_FALSE(part.IsTrue());
    EXPECT_EQ(part.As<Guest>(), nullptr);
}
