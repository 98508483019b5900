#include "Game/View/RegisterClasses.h"

#include "Game/View/Camera/CameraController.h"
#include "Game/View/Camera/CameraMoveArea.h"
#include "Game/View/Effects/InteractableSound.h"
#include "Game/View/Effects/OffsetAnimatorState.h"
#include "Game/View/Effects/ParticleSystem.h"
#include "Game/View/Effects/ScaleTween.h"
#include "Game/View/Interactions/ActionPath.h"
#include "Game/View/Interactions/ActorFilters.h"
#include "Game/View/Interactions/AnimationResolvers.h"
#include "Game/View/Interactions/InteractablePlace.h"
#include "Game/View/Interactions/Moveable.h"
#include "Game/View/Interactions/QueueView.h"
#include "Game/View/Interactions/UsageCounter.h"
#include "Game/View/Locations/DayLight.h"
#include "Game/View/Locations/FocusedApplicationPersistenceListener.h"
#include "Game/View/Locations/LocationLoader.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Locations/LocationViewScope.h"
#include "Game/View/Looks/ModuleDecoratorParticleView.h"
#include "Game/View/Looks/ModuleDecoratorView.h"
#include "Game/View/Looks/ModuleLevelEffectView.h"
#include "Game/View/Looks/ModuleLevelParticleView.h"
#include "Game/View/Looks/ModuleLevelView.h"
#include "Game/View/Looks/ModuleSpecializationLevelView.h"
#include "Game/View/Looks/ModuleVacantView.h"
#include "Game/View/Modules/ActorAnimationParam.h"
#include "Game/View/Modules/ConstructableModule.h"
#include "Game/View/Modules/JobRequireModuleMessage.h"
#include "Game/View/Modules/ModuleAnimatorController.h"
#include "Game/View/Modules/ModuleArea.h"
#include "Game/View/Modules/ModuleParamsContainer.h"
#include "Game/View/Modules/ModuleParamsEffector.h"
#include "Game/View/Modules/ModuleSpecializations.h"
#include "Game/View/Modules/ModuleView.h"
#include "Game/View/Modules/ParamsContainer.h"
#include "Game/View/Modules/UpgradableModule.h"
#include "Game/View/Modules/UsableModule.h"
#include "Game/View/Modules/UsageRequireUnit.h"
#include "Game/View/Units/HomeModuleParamsEffector.h"
#include "Game/View/Units/InteractableUnit.h"
#include "Game/View/Units/InteractionUnitParamEffects.h"
#include "Game/View/Units/ModuleAreaUnitEffects.h"
#include "Game/View/Units/UnitAnimatorController.h"
#include "Game/View/Units/UnitClickable.h"
#include "Game/View/Units/UnitPrefabByAnimation.h"
#include "Game/View/Units/UnitScope.h"
#include "Game/View/Units/UnitSelection.h"
#include "Game/View/Units/UnitView.h"
#include "Game/View/Units/UnitsDeliveryView.h"
#include "Game/View/Units/UnitsView.h"
#include "Game/View/VisualScripting/RegisterVisualScripting.h"

namespace Game::View {

using Engine::Class;
using Engine::Operations;

void RegisterProfiles();

void RegisterClasses() {
    RegisterProfiles();
    VisualScripting::RegisterVisualScripting();
    Class::Register<LocationLoader, DayLight, DayLightInfo, FocusedApplicationPersistenceListener, LocationViewScope,
                    LocationView, CameraController, CameraMoveArea>();
    Class::Register<ModuleView, ModuleLevelView, ModuleSpecializationLevelView, ModuleLevelEffectView,
                    ModuleSpecializations, ModuleDecoratorView, UpgradableModule, ConstructableModule, ParamsContainer,
                    ModuleParamsContainer, ScaleTween>();
    Class::Register<ActionPath, InteractablePlace, Moveable, QueueView, UsableModule, UsageCounter, UsageRequireUnit,
                    ActorAnimationParam, ModuleParamsEffector, ModuleArea, UsageInfo, PlaceActionInfo,
                    MoveableActionInfo, JobRequireModuleMessage>();
    Class::Register<ActorNot, ActorAnd, ActorOr, UnitFromGroup, UnitWithId, IntentFilter, SelfFilter>();
    Class::Register<ActiveResolver, ProgressingResolver, AnimationResolver, ActiveAnimationResolver,
                    ProgressingAnimationResolver, ProgressingThanActiveAnimationResolver, PriorityResolver,
                    RandomAnimationResolver>();
    Class::Register<InteractableSound, ParticleSystem, ModuleLevelParticleView, ModuleDecoratorParticleView,
                    ModuleVacantView>();
    Class::Register<HomeModuleParamsEffector, InteractionUnitParamEffects, ModuleAreaUnitEffects>();
    Class::Register<UnitScope, UnitView, UnitsView, UnitClickable, UnitSelection, InteractableUnit, UnitActionInfo,
                    SkinGameObject, SkinSkinnedMesh, UnitsDeliveryView>();
    Class::Register<UnitAnimatorController, ModuleAnimatorController, PrefabByAnimation, UnitPrefabByAnimation,
                    OffsetAnimatorState>();
    Operations::Register("Play", &ScaleTween::Play);
    Operations::Register("PlayEffect", &ModuleView::PlayEffect);
    Operations::Register("BuyParticlePlay", &ModuleLevelParticleView::BuyParticlePlay);
    Operations::Register("UpgradeParticlePlay", &ModuleLevelParticleView::UpgradeParticlePlay);
}

} // namespace Game::View
