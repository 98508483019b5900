#include "Game/View/Interactions/IActorView.h"

#include "Game/Controller/Units/UnitController.h"

namespace Game::View {

// Its parameters are the unit itself.
Controller::UnitController* IActorView::Unit() const {
    return dynamic_cast<Controller::UnitController*>(&Params());
}

} // namespace Game::View
