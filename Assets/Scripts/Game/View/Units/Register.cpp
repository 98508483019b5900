#include "Game/View/Units/ActionEnding.h"
#include "Game/View/Units/DirectorAnimatorController.h"
#include "Game/View/Units/FatalUnitsRemovalView.h"
#include "Game/View/Units/HomeModuleParamsEffector.h"
#include "Game/View/Units/InteractableUnit.h"
#include "Game/View/Units/InteractionUnitParamEffects.h"
#include "Game/View/Units/ModuleAreaUnitEffects.h"
#include "Game/View/Units/OutfitByAnimation.h"
#include "Game/View/Units/SkinPreset.h"
#include "Game/View/Units/SkinView.h"
#include "Game/View/Units/UnitAnimatorController.h"
#include "Game/View/Units/UnitClickable.h"
#include "Game/View/Units/UnitCompany.h"
#include "Game/View/Units/UnitGlance.h"
#include "Game/View/Units/UnitManner.h"
#include "Game/View/Units/UnitPrefabByAnimation.h"
#include "Game/View/Units/UnitScope.h"
#include "Game/View/Units/UnitSelection.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsDeliveryView.h"
#include "Game/View/Units/UnitsView.h"
#include "Game/View/Units/VisitingView.h"

namespace Game::View {

using Engine::Class;

void RegisterUnits() {
    Class::Register<DirectorAnimatorController, HomeModuleParamsEffector, InteractionUnitParamEffects,
                    ModuleAreaUnitEffects, UnitScope, UnitView, UnitsView, UnitClickable, UnitSelection,
                    InteractableUnit, UnitActionInfo, SkinGameObject, SkinSkinnedMesh, SkinView, UnitsDeliveryView,
                    VisitingView, FatalUnitsRemovalView, UnitAnimatorController, OutfitByAnimation, UnitManner,
                    UnitGlance, UnitPrefabByAnimation, ActionEnding, UnitCompany>();
}

} // namespace Game::View
