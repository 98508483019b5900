// A lesson that points at rooms and buttons, and waits until the player uses them.
#pragma once

#include "Core/Modals/ModalsController.h"
#include "Game/UI/Tutorial/AreaModal.h"
#include "Game/UI/Tutorial/Finger.h"
#include "Game/UI/Tutorial/Passing.h"
#include "Game/UI/Tutorial/Scenario.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/scene/Template.h"

namespace Engine {
class Button;
}
namespace Game::View {
class CameraController;
class LocationView;
class ModuleView;
class UnitView;
} // namespace Game::View

namespace Game::UI::Tutorial {

class PointingScenario : public Scenario {
public:
    // "hudHidePaths", "hudDisablePaths": what of the HUD would lead astray; "worldFingerPrefab", "canvasFingerPrefab",
    // "hudFingerPrefab": have a Finger, for rooms, for windows and for the HUD.
    static void Describe(Engine::Description<PointingScenario>& d);

protected:
    void CleanUp() override;

    // Whether the player could press that button of the HUD, if it weren't for the lessons that hide it.
    bool IsOnHUD(const std::string& path) const;

    // The open window with a T; none when there is none.
    template <class T>
    T* FindOpen() const {
        for (const Core::CanvasModal* const window : modals->Stack())
            if (T* const found = window->Object().Get<T>())
                return found;
        return nullptr;
    }

    // The same anywhere in an open window.
    template <class T>
    T* FindOpenBelow() const {
        for (const Core::CanvasModal* const window : modals->Stack())
            if (T* const found = window->Object().GetInChildren<T>(true))
                return found;
        return nullptr;
    }

    // Points at something on the interface. With the angle the hand leans away from it, clockwise.
    Passing<Finger> PointAt(Engine::SceneObject& element, float turn = 0) const {
        return PointAt(element, turn, canvasFingerPrefab);
    }
    // From the side, so that the hand leaves the price to be read.
    Passing<Finger> PointAtButton(Engine::SceneObject& button) const;
    // Lights a room up until the player taps it, or hardly beside it.
    Engine::Task<> TapAsync(View::ModuleView& room) const;
    // The same with somebody, wherever he walks, and with the next one when he leaves. Gives whom the player has
    // tapped.
    Engine::Task<Engine::Ref<View::UnitView>> TapAsync(std::function<View::UnitView*()> find) const;
    // Points at a button of the HUD until its window, with a T, is open. Nothing else can be touched.
    template <class T>
    Engine::Task<> OpenAsync(const std::string& hudPath, float turn) {
        Engine::SceneObject& button = *FindOnHUD(hudPath);
        const Passing<Finger> finger = PointAt(button, turn, hudFingerPrefab);
        const Passing<AreaModal> area = ShowAreaBelowHUD();
        const auto isOpen = [&] {
            DisableHUD(button); // finished quests and the like come in meanwhile
            if (FindOpen<T>())
                return true;
            CloseWindows(); // opened in the moment in which the lesson began, they would cover the button
            return false;
        };
        co_await Engine::Until(isOpen);
    }
    // Points at the cross until the window is gone.
    Engine::Task<> CloseAsync(Engine::Ref<Core::CanvasModal> window, Engine::Ref<Engine::Button> cross) const;

    // All but the HUD and those of lessons.
    void CloseWindows() const;

    // Keeps the world from being touched, while the HUD can be.
    Passing<AreaModal> ShowAreaBelowHUD() const;

    // The lesson leads through that window. As long as this exists, neither the cross nor the back key close it.
    class Locked {
    public:
        Locked(PointingScenario& scenario, Core::CanvasModal& window, Engine::Button* cross);
        Locked(const Locked&) = delete;
        ~Locked();

    private:
        Engine::Ref<Core::CanvasModal> window;
        Engine::Ref<Engine::Button> cross;
    };

    std::vector<std::string> hudHidePaths, hudDisablePaths;
    // Injected.
    View::CameraController* camera = nullptr;
    View::LocationView* locationView = nullptr;

private:
    static Passing<Finger> PointAt(Engine::SceneObject& element, float turn, const Engine::Template& prefab);

    Engine::Template worldFingerPrefab, canvasFingerPrefab, hudFingerPrefab;
    Engine::Vector3 worldFingerOffset; // of the one for rooms, from the middle of the floor
};

} // namespace Game::UI::Tutorial
