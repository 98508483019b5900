// The window: shows what is drawn, and passes on what the player does with it.
//
//     Window window("Rowdy Retreat");
//     while (window.BeginFrame()) {
//         program.Loop().Step(window.FrameSeconds());
//         window.Show();
//     }
#pragma once

#include "engine/device/WindowPlace.h"
#include "engine/device/XWindow.h"
#include "engine/runtime/Geometry.h"
#include "engine/runtime/Lifetime.h"

#include <optional>
#include <string>
#include <vector>

struct SDL_Window;
union SDL_Event;

namespace Engine {

class Window : public Trackable {
public:
    // Opens it as the player left it, unless he wishes the size that the program's options name, with an OpenGL ES 3
    // context made current. Throws std::runtime_error where there is no display.
    explicit Window(const std::string& title, bool isSizeWished = false);
    ~Window() override;

    // In a box of its own, for which no window has to be open. Where there is no display, nothing is shown.
    static void ShowFailure(const std::string& title, const std::string& message);

    // Red, green, blue and opacity of each pixel, row by row.
    void SetIcon(int width, int height, const std::vector<uint8_t>& pixels);

    // Hands on what has happened since the last frame, and waits while the window is minimised. False when the game
    // should end: the player closed the window or its terminal or pressed Ctrl+C, his session has ended, or the game
    // itself asked for it. Then pause and quit have been raised, once. Where X11 has gone, the program ends right
    // after.
    bool BeginFrame();
    // Real time since the frame before.
    double FrameSeconds() const { return frameSeconds; }
    // Nobody would see what is drawn.
    bool IsCovered() const;
    // Shows what has been drawn, and rests until the next frame is due: for long while the player is busy elsewhere.
    void Show();

private:
    void Handle(const SDL_Event& event);
    void PassButton(bool isDown, Vector2 position);
    void FillScreen();
    void TakePlace();
    void MeasureScreen();
    void SetFocus(bool focus);
    void SetVisible(bool visible);
    void End();
    int Finger(int64_t id, bool isLeaving);
    Vector2 Pixels(float x, float y) const;
    void OpenLink(const std::string& address);

    SDL_Window* window = nullptr;
    void* context = nullptr;
    std::optional<WindowPlace> place;
    std::optional<XWindow> x11;
    std::vector<int64_t> fingers; // the device's name of each finger, by our number; -1 is free
    double lastTime = 0, frameSeconds = 0;
    int refreshRate = 60;
    int heldKeys = 0; // Ctrl and the like, at the time of the latest key: meanwhile the player may have let go
    bool isVisible = true, hasFocus = true, hasEnded = false;
    bool isMouseDown = false;
};

} // namespace Engine
