// The game in the hands of a script: the same as ever, but without a window, and frames come when the script wants
// them. Tests use it as the playtest tool does.
//
//     Playtest playtest(options);
//     playtest.Do("seconds 5");
//     playtest.Do("tap HUDModal(0)/Dock/Shop");
//
// Everything that can't be carried out throws with a sentence that says why. Lengths are in units of the interface.
#pragma once

#include "app/Game.h"
#include "engine/runtime/Geometry.h"
#include "engine/runtime/Json.h"

#include <memory>
#include <optional>

namespace Engine {
enum class Key : int;
class SceneObject;
} // namespace Engine

class Recording;

class Playtest {
public:
    // New games begin without lessons, unless the settings say "lessons": true.
    explicit Playtest(Engine::ProgramOptions options);
    // Ends the game as closing the window does.
    ~Playtest();

    // Carries out one line of a script and gives its answer.
    Engine::Json Do(std::string_view line);
    // All commands and what they do.
    static std::string Help();

    void Frames(int count, double frameSeconds = 1.0 / 60);
    // In frames of 1/60 s.
    void Seconds(double seconds);
    // The same at the pace of a real clock, for servers and mail programs that need their time.
    void Wait(double seconds);
    // The game's clock runs so many times faster than the player's; 0 is a pause.
    void SetTimeScale(double scale);

    // What a player does to an object of the interface or of the scene: a finger comes down on its middle, whatever
    // lies there.
    void Tap(std::string_view path);
    // The same at a point of the screen, whatever is there.
    void TapAt(Engine::Vector2 place);
    void Drag(std::string_view path, Engine::Vector2 way);
    void DragAt(Engine::Vector2 place, Engine::Vector2 way);
    void Scroll(std::string_view path, float turns);
    void Press(Engine::Key key);
    void Type(std::string_view text);

    // The tree below an object, or all of it: names, places, texts, and whether it can be pressed.
    Engine::Json Show(std::string_view path = "");
    // A described field of one of its components.
    Engine::Json Read(std::string_view path, std::string_view field);
    // Everybody in the scene: where each is, what he does, how far he is with that and what he is like.
    Engine::Json Units();
    // The same for one of them, with the story of how he came to it. He goes by the name that the log gives him.
    Engine::Json Unit(std::string_view name);
    // The lessons that are running, what is said, what the glove points at, and how fast the game's clock runs.
    Engine::Json Lesson();
    // What was logged since the last call.
    Engine::Json Log();

    // Ends the game and starts it again on the same save folder, so many hours later.
    void Restart(double hours = 0);
    // The same after a power cut: whatever wasn't saved by then is lost.
    void Kill();
    // Puts the game away and takes it up again, which writes the save files.
    void Save();
    void Picture(const std::string& file);
    // Keeps what is heard until the next recording begins, or the game ends. No file: none.
    void Record(const std::string& file);

private:
    struct Studio;

    void Start();
    void End();
    // Where a finger has to come down, in pixels. Throws when that is off the screen or covered by something else.
    Engine::Vector2 Aim(Engine::SceneObject& object) const;
    void TapPixel(Engine::Vector2 pixel);
    void DragPixel(Engine::Vector2 from, Engine::Vector2 way);

    Engine::ProgramOptions options;
    std::optional<App::Game> game;
    std::unique_ptr<Studio> studio; // draws the pictures, once one was asked for
    std::unique_ptr<Recording> recording;
    size_t logged = 0; // entries of the log that were told already
};
