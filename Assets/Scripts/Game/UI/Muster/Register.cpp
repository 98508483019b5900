#include "Game/UI/Muster/MusterBadges.h"
#include "Game/UI/Muster/MusterBonusCard.h"
#include "Game/UI/Muster/MusterBonusDescriptionModal.h"
#include "Game/UI/Muster/MusterBonusProgress.h"
#include "Game/UI/Muster/MusterModal.h"
#include "Game/UI/Muster/RoyalMusterModal.h"
#include "engine/scene/Operations.h"

namespace Game::UI {

using Engine::Class;

void RegisterMuster() {
    Class::Register<CoachingProgressBadge, MusterBonusBadge, MusterBonusCard, MusterBonusDescriptionModal,
                    MusterBonusProgress, MusterModal, RoyalMusterModal>();
    Engine::Operations::Register("ChangeRecruits", &MusterModal::ChangeRecruits);
}

} // namespace Game::UI
