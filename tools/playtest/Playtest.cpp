/*
 * Drives one game by commands: feeds it time, touches and keys, and tells its state as Json. The
 * loop is stepped in Frames, which input, waiting and saving go through, and which carries a
 * running recording along. Touches on a named object pass through Aim first, which gives a pixel
 * or throws the reason why not. Options outlive the game and carry its date over a restart;
 * recording and studio are dropped before the game is.
 */
#include "tools/playtest/Playtest.h"

#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Ids/Ids.h"
#include "Game/Data/Params/ParamInfo.h"
#include "Game/UI/Tutorial/Finger.h"
#include "Game/UI/Tutorial/Scenario.h"
#include "Game/UI/Tutorial/TutorialSpeechModal.h"
#include "Game/View/Interactions/IAction.h"
#include "Game/View/Units/UnitView.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/Pointers.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graph/GraphMachine.h"
#include "engine/render/Painter.h"
#include "engine/render/Picture.h"
#include "engine/render/Surface.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Collider.h"
#include "engine/scene/ModelView.h"
#include "engine/scene/Scene.h"
#include "tools/playtest/ObjectPaths.h"
#include "tools/playtest/Recording.h"

#include <chrono>
#include <cmath>
#include <stdexcept>
#include <thread>

using namespace Engine;
using Game::View::IAction;
using Game::View::IActionWithProgress;
using Game::View::UnitView;

namespace {

// A fixed step: how many frames a command runs doesn't depend on the speed of the machine.
constexpr double FrameSeconds = 1.0 / 60;
constexpr int DragFrames = 12;

// Rounds to two decimals, in double: 12.3456 becomes 12.35, and 0.1f doesn't come out as
// 0.10000000149.
Json Numbers(std::initializer_list<float> numbers) {
    Json::List list;
    for (const float number : numbers)
        list.emplace_back(std::round(double(number) * 100) / 100);
    return list;
}

Json Tree(const SceneObject& object) {
    Json::Object tree{{"name", object.name}, {"active", object.IsActive()}};
    // Places on the interface are told in units, not pixels. TapAt and DragAt multiply by the same
    // factor, so these numbers can go straight back into a script.
    if (const Rectangle* const area = object.Get<Rectangle>()) {
        const float pixels = Interface::Current().PixelsPerUnit();
        const Rect bounds = area->ScreenBounds();
        tree.push_back({"rectangle", Numbers({bounds.x / pixels, bounds.y / pixels, bounds.width / pixels,
                                              bounds.height / pixels})});
    } else {
        const Vector3 place = object.Position();
        tree.push_back({"place", Numbers({place.x, place.y, place.z})});
    }
    if (Text* const text = object.Get<Text>())
        tree.push_back({"text", text->PlainText()});
    // The key is missing where there is no Selectable; false means there is one that can't be
    // pressed now.
    if (const Selectable* const selectable = object.Get<Selectable>())
        tree.push_back({"canBePressed", selectable->IsActive() && selectable->IsInteractable()});
    if (!object.Children().empty()) {
        Json::List children;
        for (const SceneObject* const child : object.Children())
            children.push_back(Tree(*child));
        tree.push_back({"kids", std::move(children)});
    }
    return tree;
}

// Pip's lessons hold every new game up for two minutes, so they come only when the settings ask for them.
std::string WithoutLessons(const std::string& settings) {
    const Json given = settings.empty() ? Json(Json::Object()) : Json::Parse(settings, "the settings");
    // Settings that already name lessons, whatever the value, stay as they are, and so does
    // anything that isn't an object.
    if (!given.IsObject() || given.Find("lessons"))
        return settings;
    Json::Object all = given.Members();
    all.push_back({"lessons", false});
    return Json(std::move(all)).Dump();
}

// The part that Units and Unit share. A unit without an action has no "action", "isAtIt" or
// "progress", and an action that doesn't measure its progress leaves out the last.
Json::Object Describe(const UnitView& unit) {
    const Vector3 place = unit.Object().Position();
    Json::Object told{{"name", unit.Object().name}, {"place", Numbers({place.x, place.y, place.z})}};
    if (IAction* const action = unit.ActionValue()) {
        told.push_back({"action", action->ToString()});
        told.push_back({"isAtIt", action->isActive.Value()});
        if (auto* const timed = dynamic_cast<IActionWithProgress*>(action))
            told.push_back({"progress", double(timed->Progress().Value())});
    }
    Json::Object params;
    for (const Game::Controller::IParam* const param : unit.Unit().Params())
        params.push_back({param->Info()->id->Name(), double(*param)});
    told.push_back({"params", std::move(params)});
    return told;
}

// Gives screen pixels for both kinds of object: a Rectangle knows its own bounds, anything else is
// projected through the first camera found.
Vector2 MiddleOf(const SceneObject& object, Vector2 screen) {
    if (const Rectangle* const area = object.Get<Rectangle>())
        return area->ScreenBounds().Center();
    const Camera* const camera = Scenes::Current().FindFirst<Camera>();
    if (!camera)
        throw std::logic_error("No camera looks at '" + object.Path() + "'.");
    // The position is the last resort; the middle of a collider comes first, then that of the
    // model's bounds.
    Vector3 middle = object.Position();
    if (const Collider* const collider = object.GetInChildren<Collider>())
        middle = collider->Middle();
    else if (const ModelView* const view = object.GetInChildren<ModelView>())
        middle = view->GetBounds().center;
    return camera->View(screen).ToScreen(middle);
}

} // namespace

// Needs no display: the pictures are drawn into memory.
struct Playtest::Studio {
    // Must stand before the painter, which is built from it: members are made in this order and
    // destroyed in reverse.
    GlContext context = GlContext::Headless();
    Painter painter{context};
};

Playtest::Playtest(ProgramOptions given) : options(std::move(given)) {
    // Done once, on the kept options, so every later Start gets the same settings.
    options.settings = WithoutLessons(options.settings);
    Start();
}

Playtest::~Playtest() {
    End();
}

void Playtest::Start() {
    game.emplace(options);
    logged = 0;
}

void Playtest::End() {
    // If Start throws during a restart there is no game left, and the destructor still comes
    // through here.
    if (!game)
        return;
    // Both events go out while the game still exists, so its listeners can act on them.
    Program::Current().OnPause.RaiseIsolated(true);
    Program::Current().OnQuit.RaiseIsolated();
    recording.reset();
    studio.reset();
    game.reset();
}

void Playtest::Restart(double hours) {
    // A tick is 100 ns: 3600 s times 10 million. 1.5 hours add 54e9 ticks to the date.
    constexpr double TicksPerHour = 36e9;
    // Must be read before End, which destroys the loop.
    options.startDate = game->Loop().Date() + std::llround(hours * TicksPerHour);
    End();
    Start();
}

void Playtest::Kill() {
    // Gives an absolute path without a slash at its end, so ".saved" makes a folder beside this
    // one and not a name inside it. Throws if the folder doesn't exist.
    const std::filesystem::path folder = canonical(std::filesystem::path(options.saveFolder));
    const std::filesystem::path saved = folder.string() + ".saved";
    // The game may be writing. It loses the whole folder at one moment, and ends on an empty one.
    std::filesystem::rename(folder, saved);
    std::filesystem::create_directory(folder);
    options.startDate = game->Loop().Date();
    End();
    std::filesystem::remove_all(folder);
    std::filesystem::rename(saved, folder);
    Start();
}

// Tells the game that it is paused, as End does, and then that it goes on, so it isn't left in a
// pause.
void Playtest::Save() {
    Program::Current().OnPause.RaiseIsolated(true);
    Program::Current().OnPause.RaiseIsolated(false);
    Frames(1);
}

void Playtest::Frames(int count, double frameSeconds) {
    for (int i = 0; i < count; i++) {
        game->Loop().Step(frameSeconds);
        // The recording moves on by the same length as the game, frame by frame, and so keeps to
        // the game's time and not the real one.
        if (recording)
            recording->GoOn(frameSeconds);
    }
}

void Playtest::Seconds(double seconds) {
    // Rounds up, so that no less than the asked time passes: 0.51 s is 30.6 frames and runs 31.
    // The small subtraction keeps a quotient like 30.0000000001 at 30.
    Frames(int(std::ceil(seconds / FrameSeconds - 1e-6)));
}

void Playtest::Wait(double seconds) {
    using namespace std::chrono;
    auto next = steady_clock::now();
    for (int frames = int(std::ceil(seconds / FrameSeconds - 1e-6)); frames > 0; frames--) {
        Frames(1);
        // Counted from the last target and not from now, so a slow frame is made up for by shorter
        // sleeps after it. A target already past doesn't sleep at all.
        next += duration_cast<steady_clock::duration>(duration<double>(FrameSeconds));
        std::this_thread::sleep_until(next);
    }
}

void Playtest::SetTimeScale(double scale) {
    if (scale < 0)
        throw std::invalid_argument("Time runs forwards only.");
    game->Loop().timeScale = scale;
}

// Finds the pixel where a touch would reach the object, and throws where a player's finger
// couldn't: inactive, off the screen, covered, or within a group that absorbs touches.
Vector2 Playtest::Aim(SceneObject& object) const {
    const std::string name = "'" + object.Path() + "'";
    if (!object.IsActive())
        throw std::logic_error(name + " isn't active.");
    // Earlier commands may have changed the interface since the last layout, and the bounds and
    // the hit below are read from it.
    Interface::Current().LayOut();
    const Vector2 screen = Program::Part<Screen>().Size(), middle = MiddleOf(object, screen);
    if (!Rect{0, 0, screen.x, screen.y}.Contains(middle))
        throw std::logic_error("The middle of " + name + " is off the screen.");
    const SceneObject* const hit = Interface::Current().At(middle);
    const bool isOnInterface = object.Get<Rectangle>();
    // Only interface objects need a hit. For an object of the scene, no hit means that no
    // interface lies in the way.
    if (isOnInterface && !hit)
        throw std::logic_error("Nothing at " + name + " takes touches.");
    // A hit on a relative is fine: a label within the button that was named, or the button around
    // a label that was named.
    if (hit && hit != &object && !hit->IsBelow(object) && !object.IsBelow(*hit))
        throw std::logic_error("'" + hit->Path() + "' covers " + name + ".");
    if (const CanvasGroup* const group = hit ? hit->Get<CanvasGroup>() : nullptr; group && group->absorbsTouches)
        throw std::logic_error("'" + hit->Path() + "' takes no touches while it comes or goes.");
    return middle;
}

void Playtest::Tap(std::string_view path) {
    TapPixel(Aim(ObjectAt(path)));
}

void Playtest::TapAt(Vector2 place) {
    // Goes without Aim, so the touch lands on whatever is there.
    TapPixel(place * Interface::Current().PixelsPerUnit());
}

void Playtest::TapPixel(Vector2 pixel) {
    auto& input = Program::Part<Input>();
    input.Feed({PointerEvent::Kind::Down, 0, pixel, {}});
    // The finger stays down for one frame, so press and release reach the game in different
    // frames.
    Frames(1);
    input.Feed({PointerEvent::Kind::Up, 0, pixel, {}});
    Frames(1);
}

void Playtest::Drag(std::string_view path, Vector2 way) {
    DragPixel(Aim(ObjectAt(path)), way);
}

void Playtest::DragAt(Vector2 place, Vector2 way) {
    DragPixel(place * Interface::Current().PixelsPerUnit(), way);
}

void Playtest::DragPixel(Vector2 from, Vector2 way) {
    const Vector2 pixels = way * Interface::Current().PixelsPerUnit();
    auto& input = Program::Part<Input>();
    input.Feed({PointerEvent::Kind::Down, 0, from, {}});
    // Each move adds a twelfth of the way: 120 units go in steps of 10. The frame comes before the
    // move, so the press is handled before the finger leaves its place.
    for (int i = 1; i <= DragFrames; i++) {
        Frames(1);
        input.Feed({PointerEvent::Kind::Move, 0, from + pixels * (float(i) / DragFrames), {}});
    }
    // The last move already stands at this pixel; the release follows it within the same frame.
    input.Feed({PointerEvent::Kind::Up, 0, from + pixels, {}});
    Frames(1);
}

void Playtest::Scroll(std::string_view path, float turns) {
    const Vector2 place = Aim(ObjectAt(path));
    // The wheel belongs to the mouse pointer, not to finger 0 that taps and drags use.
    Program::Part<Input>().Feed({PointerEvent::Kind::Wheel, MousePointer, place, {0, turns}});
    Frames(1);
}

void Playtest::Press(Key key) {
    Program::Part<Input>().Press(key);
    Frames(1);
}

void Playtest::Type(std::string_view text) {
    Program::Part<Input>().Type(text);
    Frames(1);
}

Json Playtest::Show(std::string_view path) {
    Interface::Current().LayOut();
    if (!path.empty())
        return Tree(ObjectAt(path));
    Json::List scenes;
    for (const auto& scene : Scenes::Current().Open())
        scenes.push_back(Tree(scene->Root()));
    return scenes;
}

Json Playtest::Read(std::string_view path, std::string_view field) {
    // Splits at the first point: "Text.text" is the component Text and its field text.
    const size_t point = field.find('.');
    if (point == field.npos)
        throw std::invalid_argument("Name a component and one of its fields: Text.text.");
    const std::string_view component = field.substr(0, point), name = field.substr(point + 1);
    const SceneObject& object = ObjectAt(path);
    for (const auto& each : object.Components()) {
        // Compares the class the component really has, so the name of a base class finds nothing.
        // The first match decides, even if a second component of that class follows.
        if (Class::ShortNameOf(typeid(*each)) != component)
            continue;
        const Whole whole = Whole::Of(*each);
        const Field* const found = whole.type.FindField(name);
        if (!found)
            throw std::invalid_argument(whole.type.Name() + " has no field '" + std::string(name) + "'.");
        // The field is written by the same kind that saves it, so Read needs no code for each type
        // of value.
        Saver saver(Form::Authored);
        return found->Kind().save(found->In(whole.object), saver);
    }
    throw std::invalid_argument("'" + std::string(path) + "' has no " + std::string(component) + ".");
}

Json Playtest::Units() {
    Json::List all;
    for (UnitView* const unit : Scenes::Current().FindAll<UnitView>())
        all.push_back(Describe(*unit));
    return all;
}

Json Playtest::Unit(std::string_view name) {
    for (UnitView* const unit : Scenes::Current().FindAll<UnitView>())
        if (unit->Object().name == name) {
            Json::Object told = Describe(*unit);
            if (const GraphMachine* const graph = unit->Object().Get<GraphMachine>())
                told.push_back({"story", graph->Story()});
            return told;
        }
    throw std::invalid_argument("There is nobody named '" + std::string(name) + "'.");
}

Json Playtest::Lesson() {
    using namespace Game::UI::Tutorial;
    Json::List running;
    for (const Scenario* const lesson : Scenarios::All())
        if (lesson->IsRunning())
            running.push_back(lesson->ScenarioName());
    Json::Object told{{"running", std::move(running)}};
    if (const auto* const speech = Scenes::Current().FindFirst<TutorialSpeechModal>())
        told.push_back({"says", speech->Message()});
    // Tells the parent of the finger, not the finger itself, as a path that ObjectAt can follow.
    if (const auto* const finger = Scenes::Current().FindFirst<Finger>())
        told.push_back({"pointsAt", PathTo(*finger->Object().Parent())});
    told.push_back({"timeScale", game->Loop().timeScale});
    return told;
}

Json Playtest::Log() {
    // Indexed by the number of the level, so the order must follow that enum.
    static constexpr const char* Levels[] = {"info", "warning", "error", "exception"};
    const auto& entries = Engine::Log::Entries();
    Json::List told;
    // Starts after the entries already told. The min covers a log that has become shorter than
    // that count; then nothing is told and the count is set anew.
    for (size_t i = std::min(logged, entries.size()); i < entries.size(); i++)
        told.push_back(Json::Object{{"level", Levels[int(entries[i].level)]}, {"text", entries[i].text}});
    logged = entries.size();
    return told;
}

void Playtest::Picture(const std::string& file) {
    // Made for the first picture and kept for later ones until End drops it.
    if (!studio)
        studio = std::make_unique<Studio>();
    const Vector2 size = Program::Part<Screen>().Size();
    const Surface surface(int(size.x), int(size.y), true);
    // Must come before drawing, so that the painter draws into this surface and the picture is
    // read back from it.
    surface.Bind();
    studio->painter.DrawWhole();
    Engine::Picture::Drawn(surface.Width(), surface.Height()).WritePng(file);
}

void Playtest::Record(const std::string& file) {
    // Ends the running recording before another opens its file, even if both have one name. An
    // empty name only ends it.
    recording.reset();
    if (!file.empty())
        recording = std::make_unique<Recording>(file);
}
