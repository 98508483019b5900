#include "Core/UI/RegisterUI.h"

#include "Core/Modals/CanvasModal.h"
#include "Core/Modals/ModalsInfo.h"
#include "Core/Modals/ShowModalButton.h"

namespace Core {

using Engine::Class;
using Engine::Operations;

void RegisterUI() {
    Class::Register<ModalsInfo, CanvasModal, ShowModalButton>();
    Operations::Register("Hide", &CanvasModal::Hide);
}

} // namespace Core
