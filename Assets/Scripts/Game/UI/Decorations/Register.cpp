#include "Game/UI/Decorations/DecorationBadge.h"
#include "Game/UI/Decorations/DecorationCard.h"
#include "Game/UI/Decorations/DecorationGroupCard.h"
#include "Game/UI/Decorations/DecorationPreview.h"
#include "Game/UI/Decorations/DecorationsButtonVisibility.h"
#include "Game/UI/Decorations/DecorationsModal.h"
#include "Game/UI/Decorations/DecoratorHouseModal.h"

namespace Game::UI {

using Engine::Class;

void RegisterDecorations() {
    Class::Register<DecorationBadge, DecorationCard, DecorationGroupCard, DecorationPreview,
                    DecorationsButtonVisibility, DecorationsModal, DecoratorHouseModal>();
}

} // namespace Game::UI
