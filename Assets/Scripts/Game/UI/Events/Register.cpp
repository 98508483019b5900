#include "Game/UI/Events/RealEventEndedModal.h"
#include "Game/UI/Events/RealEventView.h"
#include "Game/UI/Events/RealEventsUI.h"

namespace Game::UI {

void RegisterEvents() {
    Engine::Class::Register<RealEventsUI, RealEventView, RealEventView::EventViewStyle, RealEventEndedModal>();
}

} // namespace Game::UI
