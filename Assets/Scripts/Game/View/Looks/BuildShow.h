// A room that was just built comes up before the player's eyes: the floor spreads over the ground, walls rise out of
// the dust, the light goes on, and the furniture falls into place. Only what is drawn moves; the room can be used from
// the beginning.
//
// The camera looks there, unless the player is busy elsewhere, and returns when the room stands.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Tween.h"

namespace Core {
class ModalsController;
}
namespace Engine {
class ModelView;
class Sound;
} // namespace Engine

namespace Game::View {

class CameraController;
class CameraMoveArea;

class BuildShow final : public Engine::Component {
public:
    // The last piece stands. The camera stays for a moment.
    Engine::Event<> OnStood;

    void Play();
    // The room will stand in a moment: a camera that looks there already waits for it.
    void Expect();
    bool IsRunning() const { return running.IsRunning(); }
    // Until OnStood.
    bool IsRising() const { return rising.IsRunning(); }

    // "sound" of the work, and "applause" when it stands, may be left out. "floor"; "walls": in the order in which they
    // rise. What stands beside them, or in the module itself, is furniture.
    static void Describe(Engine::Description<BuildShow>& d);

protected:
    void OnCreate() override;

private:
    struct Puff {
        Engine::Ref<Engine::ModelView> view;
        Engine::Vector3 start, way;
    };

    void FindFurniture();
    void SwitchLight(bool isOn) const;
    void RaiseDust();
    void DrawAt(float seconds);
    void DrawDust(float seconds);
    void Stand();

    void TakeCamera();
    void LeaveCameraToPlayer();
    void ReturnCamera();
    bool HasCamera() const;

    Engine::Ref<Engine::SceneObject> floor;
    std::vector<Engine::Ref<Engine::SceneObject>> walls;
    Engine::Sound* sound = nullptr;
    Engine::Sound* applause = nullptr;
    CameraController* camera = nullptr;       // injected
    Core::ModalsController* modals = nullptr; // injected

    CameraMoveArea* player = nullptr;
    int target = 0; // the one that the camera has for this show
    Engine::Tween running, rising;
    std::vector<Engine::Ref<Engine::SceneObject>> furniture; // those behind come first
    std::vector<Puff> dust;
};

} // namespace Game::View
