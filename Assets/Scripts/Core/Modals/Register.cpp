#include "Core/Modals/CanvasModal.h"
#include "Core/Modals/ModalsInfo.h"
#include "Core/Modals/ShowModalButton.h"
#include "engine/scene/Operations.h"

namespace Core {

using Engine::Class;
using Engine::Operations;

void RegisterModals() {
    Class::Register<ModalsInfo, CanvasModal, ShowModalButton>();
    Operations::Register("Hide", &CanvasModal::Hide);
}

} // namespace Core
