#include "Game/UI/Units/BusyOverlay.h"
#include "Game/UI/Units/GroupMood.h"
#include "Game/UI/Units/IntentOverlay.h"
#include "Game/UI/Units/NecessityOverlay.h"
#include "Game/UI/Units/NecessityUI.h"
#include "Game/UI/Units/RecoveryModuleIndicator.h"
#include "Game/UI/Units/RecoveryOverlay.h"
#include "Game/UI/Units/UnitDoctorUI.h"
#include "Game/UI/Units/UnitNecessities.h"
#include "Game/UI/Units/UnitOverlay.h"
#include "Game/UI/Units/UnitOverlayElement.h"
#include "Game/UI/Units/UnitOverlayPeriodicElement.h"
#include "Game/UI/Units/UnitOverlays.h"
#include "Game/UI/Units/UnitRecoveryUI.h"
#include "Game/UI/Units/UnitSound.h"
#include "Game/UI/Units/UnitStaffUI.h"
#include "Game/UI/Units/UnitSummaryModal.h"
#include "Game/UI/Units/UnitSummaryOpener.h"
#include "Game/UI/Units/UnitUI.h"
#include "Game/UI/Units/UnitsDeliveryUI.h"
#include "Game/UI/Units/UnitsEmptyBadge.h"
#include "Game/UI/Units/UnitsNecessitiesModal.h"
#include "Game/UI/Units/UnitsNecessitiesPanel.h"
#include "Game/UI/Units/UnitsStaffModal.h"
#include "engine/scene/Operations.h"

namespace Game::UI {

void RegisterUnits() {
    Engine::Class::Register<UnitOverlays, UnitOverlay, UnitOverlay::GroupOverlay, UnitOverlayElement,
                            UnitOverlayPeriodicElement, BusyOverlay, RecoveryOverlay, NecessityOverlay, NecessityUI,
                            IntentOverlay, IntentUI>();
    Engine::Class::Register<UnitSummaryOpener, UnitSummaryModal, UnitUI, UnitUI::ParamLabels, UnitNecessities,
                            UnitRecoveryUI, RecoveryModuleIndicator, UnitDoctorUI>();
    Engine::Class::Register<UnitsStaffModal, UnitStaffUI, UnitsEmptyBadge, UnitsDeliveryUI, UnitSound,
                            UnitsNecessitiesModal, UnitsNecessitiesPanel, GroupMood>();
    Engine::Operations::Register("Switch", &UnitSummaryModal::Switch);
}

} // namespace Game::UI
