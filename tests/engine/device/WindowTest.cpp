#include "engine/device/Window.h"

#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Preferences.h"
#include "engine/device/Screen.h"
#include "engine/runtime/Program.h"

#include <SDL.h>
#include <csignal>
#include <cstring>
#include <gmock/gmock.h>

using namespace Engine;
using testing::ElementsAre;

namespace {

// A real window with a real OpenGL context, drawn where nobody sees it.
class WindowTest : public testing::Test {
protected:
    // Keeps the graphics driver loaded. It never frees what it made, which would count as our leak.
    static void SetUpTestSuite() {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        std::signal(SIGINT, SIG_DFL); // also where a shell runs the tests in the background
        std::signal(SIGHUP, SIG_DFL); // or behind nohup
        SDL_InitSubSystem(SDL_INIT_VIDEO);
        SDL_GL_LoadLibrary(nullptr);
    }
    WindowTest() {
        SDL_FlushEvent(SDL_WINDOWEVENT); // of the test before
        program.OnFocus.AddListener(listener.get(),
                                    [this](bool focus) { told.push_back(focus ? "focus" : "no focus"); });
        program.OnPause.AddListener(listener.get(), [this](bool pause) { told.push_back(pause ? "pause" : "resume"); });
        program.OnQuit.AddListener(listener.get(), [this] { told.push_back("quit"); });
    }

    static void Send(SDL_Event event) { SDL_PushEvent(&event); }
    static void SendWindow(SDL_WindowEventID id) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = id;
        Send(event);
    }
    static void SendFinger(SDL_EventType type, int id, float x, float y) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.fingerId = id;
        event.tfinger.x = x;
        event.tfinger.y = y;
        Send(event);
    }
    static void SendButton(SDL_EventType type) {
        SDL_Event event{};
        event.type = type;
        event.button.button = SDL_BUTTON_LEFT;
        Send(event);
    }
    static void SendKey(SDL_Keycode code, bool repeat = false, int held = 0,
                        SDL_Scancode place = SDL_SCANCODE_UNKNOWN) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.repeat = repeat;
        event.key.keysym.sym = code;
        event.key.keysym.scancode = place;
        event.key.keysym.mod = Uint16(held);
        Send(event);
    }
    static void SendText(const char* text) {
        SDL_Event event{};
        event.type = SDL_TEXTINPUT;
        strcpy(event.text.text, text);
        Send(event);
    }
    bool Frame() {
        const bool goesOn = window.BeginFrame();
        program.Loop().Step(window.FrameSeconds());
        return goesOn;
    }

    std::vector<std::string> told;
    std::shared_ptr<Trackable> listener = Make<Trackable>();
    Program program{{.width = 270, .height = 480}};
    Window window{"Test"};
    Input& input = Program::Part<Input>();
};

} // namespace

TEST_F(WindowTest, FingersAreNumberedFromNoneAndMeasuredInPixels) {
    Frame();
    EXPECT_EQ(Program::Part<Screen>().Size(), (Vector2{270, 480}));
    SendFinger(SDL_FINGERDOWN, 77, 0.5f, 0.5f);
    SendFinger(SDL_FINGERDOWN, 78, 0, 1);
    SendFinger(SDL_FINGERUP, 77, 0.5f, 0.5f);
    SendFinger(SDL_FINGERDOWN, 79, 0, 0);
    SendFinger(SDL_FINGERMOTION, 78, 0, 0);
    Frame();
    std::vector<int> fingers;
    for (const PointerEvent& event : input.Pointers())
        fingers.push_back(event.pointer);
    EXPECT_THAT(fingers, ElementsAre(0, 1, 0, 0, 1));
    EXPECT_EQ(input.Pointers()[0].position, (Vector2{135, 240}));
}

// Another window may take the focus while the button is held. SDL tells neither where it is let go nor the next press.
TEST_F(WindowTest, NothingSticksToAMouseThatWasLetGoElsewhere) {
    SendButton(SDL_MOUSEBUTTONDOWN);
    SendWindow(SDL_WINDOWEVENT_LEAVE);
    SendWindow(SDL_WINDOWEVENT_ENTER);
    SendWindow(SDL_WINDOWEVENT_ENTER);
    SendButton(SDL_MOUSEBUTTONUP);
    SendButton(SDL_MOUSEBUTTONDOWN);
    SendButton(SDL_MOUSEBUTTONUP);
    Frame();
    std::vector<PointerEvent::Kind> kinds;
    for (const PointerEvent& event : input.Pointers())
        kinds.push_back(event.kind);
    constexpr auto Down = PointerEvent::Kind::Down, Up = PointerEvent::Kind::Up;
    ASSERT_THAT(kinds, ElementsAre(Down, Up, Down, Up, Down, Up));
    EXPECT_LT(input.Pointers()[1].position.x, 0) << "there it presses nothing";
}

TEST_F(WindowTest, HeldKeysCountOnceExceptForEditing) {
    for (const bool repeat : {false, true, true}) {
        SendKey(SDLK_ESCAPE, repeat);
        SendKey(SDLK_BACKSPACE, repeat);
    }
    SendKey(SDLK_SPACE);
    Frame();
    std::vector<Key> keys;
    for (const Stroke& stroke : input.Strokes())
        keys.push_back(stroke.key);
    EXPECT_THAT(keys, ElementsAre(Key::Back, Key::Backspace, Key::Backspace, Key::Backspace, Key::Space));
}

TEST_F(WindowTest, EditingTakesTheUsualKeys) {
    SDL_SetClipboardText("the dragon");
    SendKey(SDLK_a, false, KMOD_LCTRL);
    SendKey(SDLK_v, false, KMOD_RCTRL);
    SendKey(SDLK_LEFT, false, KMOD_LSHIFT);
    SendKey(SDLK_c, false, KMOD_LCTRL);
    SendKey(SDLK_x);
    Frame();
    EXPECT_THAT(input.Strokes(), ElementsAre(Stroke{Key::SelectAll}, Stroke{.text = "the dragon"},
                                             Stroke{Key::Left, true}, Stroke{Key::Copy}, Stroke{Key('x')}));
}

TEST_F(WindowTest, ControlTakesLettersOfEveryAlphabet) {
    constexpr SDL_Keycode RussianF = 0x444, TurkishO = 0xF6;
    SendKey(RussianF, false, KMOD_LCTRL, SDL_SCANCODE_A);
    SendText("ф");
    SendKey(SDLK_a, false, KMOD_LCTRL, SDL_SCANCODE_Q); // French
    SendKey(TurkishO, false, KMOD_LCTRL, SDL_SCANCODE_X);
    Frame();
    EXPECT_THAT(input.Strokes(), ElementsAre(Stroke{Key::SelectAll}, Stroke{Key::SelectAll}));
}

TEST_F(WindowTest, AltGrWritesLettersAlsoWhereItCountsAsControl) {
    SendKey(SDLK_x, false, KMOD_LCTRL | KMOD_RALT, SDL_SCANCODE_X);
    SendText("ź");
    Frame();
    EXPECT_THAT(input.Strokes(), ElementsAre(Stroke{Key('x')}, Stroke{.text = "ź"}));
}

TEST_F(WindowTest, ClosingPausesFirstAndEverythingIsToldOnce) {
    SendWindow(SDL_WINDOWEVENT_FOCUS_LOST);
    SendWindow(SDL_WINDOWEVENT_MINIMIZED);
    SendWindow(SDL_WINDOWEVENT_RESTORED);
    SendWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    EXPECT_TRUE(Frame());
    SendWindow(SDL_WINDOWEVENT_MINIMIZED);
    raise(SIGINT); // Ctrl+C
    EXPECT_FALSE(Frame());
    EXPECT_FALSE(Frame());
    EXPECT_THAT(told, ElementsAre("no focus", "pause", "resume", "focus", "pause", "quit"));
}

TEST_F(WindowTest, TheGameItselfCanEndIt) {
    Program::Part<Device>().Quit();
    EXPECT_FALSE(Frame());
    EXPECT_THAT(told, ElementsAre("pause", "quit"));
}

TEST_F(WindowTest, TheEndOfItsTerminalEndsItWell) {
    raise(SIGHUP);
    EXPECT_FALSE(Frame());
    EXPECT_THAT(told, ElementsAre("pause", "quit"));
}

TEST_F(WindowTest, ComesBackWhereItWasLeft) {
    SDL_Window* const shown = SDL_GL_GetCurrentWindow();
    SDL_SetWindowPosition(shown, 40, 60);
    SDL_SetWindowSize(shown, 300, 500);
    Frame();
    SendKey(SDLK_F11);
    Frame();
    EXPECT_TRUE(SDL_GetWindowFlags(shown) & SDL_WINDOW_FULLSCREEN_DESKTOP);
    Program::Part<Preferences>().Save();
    const WindowPlace next(false);
    EXPECT_THAT((std::vector{next.x, next.y, next.width, next.height}), ElementsAre(40, 60, 300, 500));
    const Window again("Test");
    EXPECT_TRUE(SDL_GetWindowFlags(SDL_GL_GetCurrentWindow()) & SDL_WINDOW_FULLSCREEN_DESKTOP);

    Program::Part<Preferences>().Set("WindowPlace", "40 60 300 500 " + std::to_string(SDL_WINDOW_MAXIMIZED));
    WindowPlace maximized(false);
    maximized.Follow(shown);
    EXPECT_EQ(maximized.flags, SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN_DESKTOP) << "it was maximized before";

    Program::Part<Preferences>().Set("WindowPlace", "5000 60 300 500 0");
    EXPECT_EQ(WindowPlace(false).width, 270) << "the screen that it stood on is gone";
    EXPECT_EQ(WindowPlace(true).width, 270) << "another size is wished for";
}

// With its title bar, and without a change of its shape.
TEST(WindowPlace, FitsOnASmallScreen) {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
    SDL_Rect screen{};
    SDL_GetDisplayBounds(0, &screen);
    const Program program{{.width = 540, .height = screen.h}};
    const WindowPlace place(false);
    EXPECT_GE(place.y, 40);
    EXPECT_LE(place.y + place.height, screen.h);
    EXPECT_NEAR(float(place.width) / float(place.height), 540.0f / float(screen.h), 0.01f);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}
