#include "Game/View/Camera/CameraController.h"
#include "Game/View/Camera/CameraMoveArea.h"

namespace Game::View {

using Engine::Class;

void RegisterCamera() {
    Class::Register<CameraController, CameraMoveArea>();
}

} // namespace Game::View
