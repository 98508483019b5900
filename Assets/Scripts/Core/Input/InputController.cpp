#include "Core/Input/InputController.h"

#include "engine/device/Input.h"
#include "engine/runtime/Program.h"

namespace Core {

void InputController::Tick() {
    if (Engine::Program::Part<Engine::Input>().WentDown(Engine::Key::Back))
        OnBack();
}

} // namespace Core
