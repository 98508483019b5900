#include "Game/UI/Specializations/SpecializationBadges.h"
#include "Game/UI/Specializations/SpecializationButton.h"
#include "Game/UI/Specializations/SpecializationCard.h"
#include "Game/UI/Specializations/SpecializationModal.h"
#include "Game/UI/Specializations/SpecializationResetModal.h"

namespace Game::UI {

using Engine::Class;

void RegisterSpecializations() {
    Class::Register<SpecializationButton, NoModuleSpecializationBadge, CanUpgradeSpecializationBadge,
                    SpecializationModal, SpecializationCard, SpecializationResetModal>();
}

} // namespace Game::UI
