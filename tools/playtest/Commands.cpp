// What scripts may say, one command a line.
#include "engine/device/Input.h"
#include "engine/runtime/Numbers.h"
#include "tools/playtest/Playtest.h"

#include <cmath>
#include <stdexcept>
#include <variant>

using namespace Engine;

namespace {

// What stands behind the verb. Paths and texts may hold blanks, so numbers are taken from the end.
struct Words {
    // A view into the line given to Do, so it lasts only as long as that text. Words is passed by
    // value: each command cuts up its own copy.
    std::string_view rest;

    // Cuts the last word off and leaves the rest for the next call: "Job List 3 -40" gives "-40",
    // then "3", and "Job List" remains as the path.
    std::string_view Last() {
        while (rest.ends_with(' '))
            rest.remove_suffix(1);
        const size_t start = rest.rfind(' ') + 1; // 0 when there is no blank
        const std::string_view last = rest.substr(start);
        // The one blank before the word goes too. With start at 0 the word was all there was, and
        // rest becomes empty.
        rest = rest.substr(0, start > 0 ? start - 1 : 0);
        return last;
    }
    double LastNumber() { return NumberOf(Last()); }
    // Takes all that is left as one word, so a surplus word reaches the parser instead of being
    // dropped unseen.
    double OnlyNumber() const { return NumberOf(rest); }
    // Y stands last and is read first. Written straight into the braces, both calls would run from
    // left to right and swap x and y.
    Vector2 LastPair() {
        const float y = float(LastNumber());
        return {float(LastNumber()), y};
    }
    Vector2 OnlyPair() {
        const float y = float(LastNumber());
        return {float(OnlyNumber()), y};
    }

private:
    static double NumberOf(std::string_view word) {
        const std::optional<double> number = ParseNumber<double>(word);
        // Infinity and NaN parse as doubles but are turned down here, because commands cast their
        // numbers to int or reckon places with them.
        if (!number || !std::isfinite(*number))
            throw std::invalid_argument("'" + std::string(word) + "' is no number.");
        return *number;
    }
};

struct Command {
    std::string_view usage, help; // the usage begins with the verb
    // Does something, or gives an answer of its own.
    std::variant<void (*)(Playtest&, Words), Json (*)(Playtest&, Words)> run;

    // Without a blank, find gives npos and substr keeps the whole usage, as for "units".
    std::string_view Verb() const { return usage.substr(0, usage.find(' ')); }
};

// Do searches this table and Help prints it, so a new row is all a new command needs. The return
// type of the lambda picks the alternative in run: one that returns Json answers for itself.
const Command Commands[] = {
    {"frames N [LENGTH]", "runs the game on, in frames of 1/60 s or of that length",
     [](Playtest& game, Words words) {
         // The last word is the count if it stands alone, else the length: "frames 30" runs 30
         // frames of the default length, "frames 30 0.1" runs 30 of 0.1 s.
         const double last = words.LastNumber();
         if (words.rest.empty())
             game.Frames(int(last));
         else
             game.Frames(int(words.OnlyNumber()), last);
     }},
    {"seconds S", "the same for so long", [](Playtest& game, Words words) { game.Seconds(words.OnlyNumber()); }},
    {"wait S", "the same at the pace of a real clock: servers need their time",
     [](Playtest& game, Words words) { game.Wait(words.OnlyNumber()); }},
    {"timescale N", "lets the game's clock run so many times faster; 0 is a pause",
     [](Playtest& game, Words words) { game.SetTimeScale(words.OnlyNumber()); }},
    {"tap PATH", "a finger comes down on it and leaves", [](Playtest& game, Words words) { game.Tap(words.rest); }},
    {"tapat X Y", "the same at that place of the screen, from the top left",
     [](Playtest& game, Words words) { game.TapAt(words.OnlyPair()); }},
    {"drag PATH DX DY", "moves the finger by so many units; the screen is 540 wide",
     [](Playtest& game, Words words) {
         // Needs a statement of its own: the order in which arguments are evaluated isn't fixed,
         // and the path must be read after the numbers are cut off.
         const Vector2 way = words.LastPair();
         game.Drag(words.rest, way);
     }},
    {"dragat X Y DX DY", "the same from that place of the screen",
     [](Playtest& game, Words words) {
         // "dragat 100 200 0 -50" gives up (0, -50) here and leaves "100 200" for the start.
         const Vector2 way = words.LastPair();
         game.DragAt(words.OnlyPair(), way);
     }},
    {"scroll PATH N", "turns the wheel over it",
     [](Playtest& game, Words words) {
         const double turns = words.LastNumber();
         game.Scroll(words.rest, float(turns));
     }},
    {"key NAME", "back, space, enter, a ...",
     [](Playtest& game, Words words) { game.Press(Input::KeyNamed(words.rest)); }},
    {"type TEXT", "writes that", [](Playtest& game, Words words) { game.Type(words.rest); }},
    {"show [PATH]", "the tree below: names, places, texts, what can be pressed",
     [](Playtest& game, Words words) { return game.Show(words.rest); }},
    {"read PATH COMPONENT.FIELD", "one value",
     [](Playtest& game, Words words) {
         // Cut from the end, so that a path with blanks stays whole.
         const std::string_view field = words.Last();
         return game.Read(words.rest, field);
     }},
    {"units", "who is there: where, what each does and how far he is, his parameters",
     [](Playtest& game, Words) { return game.Units(); }},
    {"unit NAME", "the same for one, and how he came to it",
     [](Playtest& game, Words words) { return game.Unit(words.rest); }},
    {"lesson", "which lesson runs, what is said, what the glove points at",
     [](Playtest& game, Words) { return game.Lesson(); }},
    {"log", "what was logged since the last log", [](Playtest& game, Words) { return game.Log(); }},
    {"restart [HOURS]", "ends the game and starts it again on the same save folder, that much later",
     [](Playtest& game, Words words) { game.Restart(words.rest.empty() ? 0 : words.OnlyNumber()); }},
    {"kill", "the same after a power cut: whatever wasn't saved is lost", [](Playtest& game, Words) { game.Kill(); }},
    {"save", "writes the save files now", [](Playtest& game, Words) { game.Save(); }},
    {"picture FILE.png", "what the player would see",
     [](Playtest& game, Words words) { game.Picture(std::string(words.rest)); }},
    {"sound [FILE.wav]", "what the player hears from now on, until the next \"sound\"",
     [](Playtest& game, Words words) { game.Record(std::string(words.rest)); }},
};

} // namespace

std::string Playtest::Help() {
    constexpr size_t Column = 29;
    std::string help = "Commands, one a line; PATH is an object of the interface or of the scene, as in\n"
                       "HUDModal(0)/Dock/Shop or List/Row[2], the third Row below List:\n";
    for (const Command& command : Commands) {
        std::string line = "  " + std::string(command.usage);
        // Pads to the column, but keeps at least one blank after a usage that would reach it.
        // "read PATH COMPONENT.FIELD" is 27 characters with its indent and gets two.
        line.resize(std::max(Column, line.size() + 1), ' ');
        help += line + std::string(command.help) + "\n";
    }
    return help;
}

// Splits the line at its first blank and runs the command with the remainder. What a command
// throws goes on to the caller.
Json Playtest::Do(std::string_view line) {
    const size_t space = std::min(line.find(' '), line.size());
    const std::string_view verb = line.substr(0, space);
    // Compares whole verbs, so "tap" doesn't find "tapat". An empty line has an empty verb,
    // matches nothing and gets the help.
    const auto* const command = std::ranges::find(Commands, verb, &Command::Verb);
    if (command == std::end(Commands))
        throw std::invalid_argument("There is no command '" + std::string(verb) + "'.\n" + Help());
    // For "kill" space is 4, the length of the line; min holds the start at 4, since substr would
    // throw beyond the end.
    const Words words{line.substr(std::min(space + 1, line.size()))};
    if (const auto* const tell = std::get_if<Json (*)(Playtest&, Words)>(&command->run))
        return (*tell)(*this, words);
    std::get<void (*)(Playtest&, Words)>(command->run)(*this, words);
    // The clock is read after the command has run; after "restart" or "kill" it belongs to the new
    // game.
    return Json::Object{{"done", verb}, {"seconds", game->Loop().Now(Clock::Unscaled)}};
}
