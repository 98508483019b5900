// What is wrong in a graph is told when it is read: with its file, its list, its line and a sentence.
#include "Inn.h"
#include "tests/ContentFolder.h"

#include <gmock/gmock.h>

using namespace Engine;

namespace {

// Every case writes a graph into a folder of its own test and loads it from there, so the reader
// is tested through the loader, together with the file name it puts before its complaints.
class GraphReaderTest : public testing::Test {
protected:
    // Guests, rooms, verbs and events must be known before a graph is read, or every name in it
    // would be refused.
    GraphReaderTest() { Inn::Register(); }

    // What the loader says; empty when the graph is fine.
    std::string Complaint(const std::string& members) {
        // Each call has a file of its own, Day0, Day1 and so on, so no case is answered with the
        // graph of another.
        const std::string name = "Day" + std::to_string(count++);
        folder.Write("Resources/Graphs/" + name + ".json", R"({"$type": "Engine.Graph", )" + members + "}");
        try {
            Assets::Load<Graph>("Graphs/" + name);
            return "";
        } catch (const std::exception& failure) {
            // Each message must begin with the full path and a colon. That part differs from
            // folder to folder, so it is checked here and cut off; the cases compare only what
            // follows, such as "Start[1]: there is no list 'think'".
            const std::string file = (folder / ("Resources/Graphs/" + name + ".json")).string() + ": ";
            EXPECT_THAT(failure.what(), testing::StartsWith(file));
            return std::string(failure.what()).substr(file.size());
        }
    }

    ContentFolder folder;
    Program program{folder.Options()};
    int count = 0;
};

// Shared by two cases. In one the list of Start ends with TryRest() itself, in the other with a
// list that does. Both are told at Start: a list under "do" may come to nothing, as its caller can
// go on, but behind an event's list nothing follows.
constexpr const char* MayComeToNothing =
    "Start: this may come to nothing; end it with a verb that always begins, a Wait and another try, or Stop";

} // namespace

// The reader judges by what a verb declares, not by what it does: TryRest returns true each time,
// yet a verb that gives a bool counts as one that may find nothing. Hence "Go(Bed)" may end a list
// of Start and "TryRest()" may not.
TEST_F(GraphReaderTest, TellsWhatIsWrong) {
    // Each pair holds the members of a graph and the whole complaint about it; the number in
    // brackets is the line, counted from one. Words are read by the type their place asks for:
    // Night is a JobId, so Go(Night) finds no RoomId, and in "Bed is Bed" neither side says what
    // is meant. Circles are judged by Waits: "a" with TryRest() and then "a" would run forever in
    // one frame. Calling itself from the middle of a list is refused even behind a Wait, because
    // the lines below could never be returned to.
    const std::pair<const char*, const char*> cases[] = {
        // Words that nobody knows.
        {R"G("on": {"EventGone": "Stop"})G", "there is no event 'EventGone'"},
        {R"G("on": {"own EventJob": "Stop"})G", "own EventJob: it isn't told about a unit"},
        {R"G("on": {"EventCome": ["if $event.where: TryRest()", "Stop"]})G",
         "EventCome[1]: Inn.EventCome has no 'where'"},
        {R"G("on": {"Start": ["Sing()", "Stop"]})G", "Start[1]: Guest has no 'Sing'"},
        {R"G("on": {"Start": ["if CurrentRoom.Size is 1: TryRest()", "Stop"]})G", "Start[1]: Room has no 'Size'"},
        {R"G("on": {"Start": ["if $happy: TryRest()", "Stop"]})G", "Start[1]: there is no variable $happy"},
        {R"G("on": {"Start": ["if $unit.thirst < 5: TryRest()", "Stop"]})G", "Start[1]: nobody keeps a $unit.thirst"},
        {R"G("on": {"Start": "think"})G", "Start[1]: there is no list 'think'"},
        {R"G("on": {"Start": ["TryRest()", "TryUse(Bedd)", "Stop"]})G", "Start[2]: there is no RoomId 'Bedd'"},
        {R"G("on": {"Start": "Go(Night)"})G", "Start[1]: there is no RoomId 'Night'"},
        {R"G("on": {"Start": "Go(Bed, Slow)"})G", "Start[1]: there is no Speed 'Slow'"},
        {R"G("on": {"Start": ["if Bath in $inn.jobs: TryRest()", "Stop"]})G", "Start[1]: there is no JobId 'Bath'"},
        {R"G("on": {"Start": ["if Bed is Bed: TryRest()", "Stop"]})G", "Start[1]: nobody knows what 'Bed' is"},
        {R"G("on": {"EventJob": "a"}, "do": {"a": ["if $event.id is Night: TryRest()", "Stop"]})G",
         "a[1]: only the list of an event knows $event"},
        // Arguments and types.
        {R"G("on": {"Start": "Go()"})G", "Start[1]: 'Go' needs 'roomId'"},
        {R"G("on": {"Start": "Go(Bed, Run, 5)"})G", "Start[1]: 'Go' takes no further argument"},
        {R"G("on": {"Start": "Go(Bed, hurry: true)"})G", "Start[1]: 'Go' takes no 'hurry'"},
        {R"G("on": {"Start": "Go(Bed, roomId: Bath)"})G", "Start[1]: 'roomId' is given twice"},
        {R"G("on": {"Start": ["Say(5)", "Stop"]})G", "Start[1]: '5' is a number, no text"},
        {R"G("on": {"Start": ["if $unit.food < 'much': Stop", "Stop"]})G", "Start[1]: 'much' is a text, no number"},
        {R"G("on": {"Start": ["if $unit.food: Stop", "Stop"]})G", "Start[1]: '$unit.food' is a number, no condition"},
        {R"G("on": {"Start": ["FindRoom('Bed', 5)", "Stop"]})G", "Start[1]: 'found' takes a variable of the graph"},
        {R"G("on": {"Start": ["$unit.food = 5", "Stop"]})G",
         "Start[1]: only a variable of the graph can be changed, not '$unit.food'"},
        {R"G("variables": {"a": 5}, "on": {"Start": "Go($a)"})G", "Start[1]: '$a' is a number, no RoomId"},
        {R"G("variables": {"a": 5}, "on": {"Start": ["$a = true", "Stop"]})G",
         "Start[1]: 'true' is a truth, no number"},
        {R"G("variables": {"a": ["Bed", "Bet"]}, "on": {"Start": ["Turns($a, Self)", "Stop"]})G",
         "$a: there is no RoomId 'Bet'"},
        {R"G("variables": {"a": ["Bed", null]}, "on": {"Start": ["Turns($a, Self)", "Stop"]})G",
         "$a: null is no value here"},
        // Verbs.
        {R"G("on": {"Start": ["if TryRest(): Say('ah')", "Stop"]})G",
         "Start[1]: 'TryRest' is a verb, and verbs stand alone"},
        {R"G("on": {"Start": ["if Say('ah'): TryRest()", "Stop"]})G", "Start[1]: 'Say' gives nothing"},
        // Where lists lead.
        {R"G("on": {"Start": "TryRest()"})G", MayComeToNothing},
        {R"G("on": {"Start": ["if IsAlone(): Go(Bed)", "a"]}, "do": {"a": ["Wait(1)", "TryRest()"]})G",
         MayComeToNothing},
        {R"G("on": {"Start": "a"}, "do": {"a": ["TryRest()", "a"]})G", "a[2]: 'a' leads back here without a Wait"},
        {R"G("on": {"Start": "a"}, "do": {"a": ["if IsAlone(): Wait(1)", "b"], "b": ["TryRest()", "a"]})G",
         "a[2]: 'b' leads back here without a Wait"},
        {R"G("on": {"Start": ["a", "Stop"]}, "do": {"a": ["Wait(1)", "if IsAlone(): a", "TryRest()"]})G",
         "a[2]: 'a' leads back here, and can't come back from itself"},
        {R"G("on": {"Start": ["Stop", "TryRest()"]})G", "Start[2]: nothing reaches 'TryRest()'"},
        {R"G("on": {"Start": ["if IsAlone(): Go(Bed), Say('ah')", "Stop"]})G", "Start[1]: nothing reaches 'Say('ah')'"},
        {R"G("on": {"Start": "Stop"}, "do": {"a": ["Wait(1)", "a"]})G", "a: nobody uses this list"},
        {R"G("variables": {"a": 1}, "on": {"Start": ["$a = 2", "Stop"]})G", "$a: nobody uses this variable"},
        // Lines that can't be understood.
        {R"G("on": {"Start": "Go(Bed"})G", "Start[1]: ')' is missing behind 'Go(Bed'"},
        {R"G("on": {"Start": "if IsAlone() Stop"})G", "Start[1]: ':' is missing behind 'if IsAlone()'"},
        {R"G("on": {"Start": "Say('ah)"})G", "Start[1]: a text has no closing quote"},
        {R"G("on": {"Start": "Wait(1.2.3)"})G", "Start[1]: '1.2.3' is no number"},
        {R"G("on": {"Start": "Stop Stop"})G", "Start[1]: 'Stop' can't stand there"},
        {R"G("on": {"Start": "if"})G", "Start[1]: the line isn't finished"},
        {R"G("in": {"Start": "Stop"})G", "Engine.Graph.in: Engine.Graph has no such field"},
    };
    // The graph is printed with a failure, since the complaint alone often doesn't show which case
    // it was. The loop goes on after a failure, so one run shows all that differ.
    for (const auto& [graph, complaint] : cases)
        EXPECT_EQ(Complaint(graph), complaint) << graph;
}

// The counterpart to the complaints above: forms close to the refused ones that must still load,
// so that a stricter reader doesn't turn down good graphs.
TEST_F(GraphReaderTest, TakesWhatIsRight) {
    // Laundry is both a RoomId and a JobId, and each use gets the one its place asks for. Events
    // and verbs may carry "Inn." before their names. The circle of "a" is allowed because the list
    // "pause" it calls contains a Wait. A variable that starts as null takes a room later and then
    // fits the TryUse for rooms. In the last graph 2 * -3.5 + 1 is reckoned as -6, and IsAlone
    // needs no brackets.
    const char* const graphs[] = {
        R"G("on": {"Start": "Go(Laundry)", "Inn.EventJob": ["if Laundry in $inn.jobs: TryUse(Laundry)", "Stop"]})G",
        R"G("on": {"Start": ["Inn.Turns($rooms, Self)", "Stop"]}, "variables": {"rooms": ["Bed"]})G",
        R"G("on": {"Start": "a"}, "do": {"a": ["pause", "a"], "pause": "Wait(0)"})G",
        R"G("on": {"EventUsed": ["if $event.room.Id is Bath and not $event.user is Self: $a = $event.room",
            "if $a: TryUse($a)", "Stop"]}, "variables": {"a": null})G",
        R"G("on": {"Start": ["if (Self.CurrentRoom is none or $unit.food >= 2 * -3.5 + 1) and IsAlone: TryRest()",
            "Stop"]})G",
    };
    // An empty text means that loading threw nothing; the graph itself isn't run here.
    for (const char* const graph : graphs)
        EXPECT_EQ(Complaint(graph), "") << graph;
}
