/*
 * Assembles the object graph of one location around a LocationController that already exists. Init
 * stores that controller and builds; Configure then registers the location's own data as instances
 * and the controllers that work on them, which find each other through their constructor
 * parameters. Once the graph is built, a callback ties rewards and garbage to the location's
 * activation. Init has to be called before anything can be resolved here.
 */
#include "Game/Controller/LocationScope.h"

#include "Core/Messenger/BroadcastMessenger.h"
#include "Core/Rewards/RewardsController.h"
#include "Core/Time/TimeController.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Arena/FightingArenaController.h"
#include "Game/Controller/Bank/BankController.h"
#include "Game/Controller/Battles/BattlesController.h"
#include "Game/Controller/Bonuses/BonusesController.h"
#include "Game/Controller/Boosts/GiftController.h"
#include "Game/Controller/Boosts/IncomeMultiplierController.h"
#include "Game/Controller/Care/InfirmaryController.h"
#include "Game/Controller/Care/IsolatorController.h"
#include "Game/Controller/Decorations/DecorationsController.h"
#include "Game/Controller/Garbage/GarbageController.h"
#include "Game/Controller/Items/CartsController.h"
#include "Game/Controller/Items/ItemsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ConstructionsController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Muster/RoyalMusterController.h"
#include "Game/Controller/Necessities/NecessitiesController.h"
#include "Game/Controller/Profiles/ProfilesAvailabilityController.h"
#include "Game/Controller/Profiles/ProfilesController.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/IntentsController.h"
#include "Game/Controller/Units/StaffDuties.h"
#include "Game/Controller/Units/UnitGroupsController.h"
#include "Game/Controller/Units/UnitIncomesController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Controller/Units/VisitingController.h"
#include "Game/Data/Arena/FightingArenaInfo.h"
#include "Game/Data/Bonuses/BonusesSlot.h"
#include "Game/Data/Boosts/GiftsInfo.h"
#include "Game/Data/Boosts/IncomeMultiplierInfo.h"
#include "Game/Data/Decorations/DecorationsInfo.h"
#include "Game/Data/Garbage/GarbageInfo.h"
#include "Game/Data/Items/CartsInfo.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Messages/GameMessage.h"
#include "Game/Data/Muster/RoyalMusterInfo.h"
#include "Game/Data/Necessities/NecessitiesInfo.h"
#include "Game/Data/Profiles/ProfilesInfo.h"
#include "Game/Data/Schedule/ScheduleInfo.h"
#include "Game/Data/Units/CareInfos.h"
#include "Game/Data/Units/IntentsInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "Game/Data/Units/UnitsSlot.h"
#include "Game/Data/Units/VisitingInfo.h"

namespace Game::Controller {

using Data::GameMessage;

// The scope must not build on its own, because Configure dereferences the location pointer, which
// is null until Init has run.
LocationScope::LocationScope() {
    isBuiltByHand = true;
    parentScope = "ControllerScope";
}

void LocationScope::Init(LocationController& controller) {
    // The pointer has to be set before Build, which leads to Configure.
    location = &controller;
    Object().name = controller.Id().Name();
    Build();
}

// In the order in which they start.
void LocationScope::Configure(Engine::Scope& scope) {
    // The location comes from outside, and so do its slot, info and id. They are registered by
    // reference, so controllers here work on the very objects that the location itself uses.
    scope.Instance(*location);
    scope.Instance(location->Slot()); // with each of its records
    scope.Instance(location->Slot().TimeSlot());
    scope.Instance(location->Info());
    scope.Instance(location->Id());
    // One object under three types: whoever asks for a ModuleController or an IParamsContainer in
    // this scope gets the root module.
    scope.Instance<RootModuleController, ModuleController, IParamsContainer>(location->RootModule());
    // Sender and receiver are two faces of the same messenger. With an object for each, listeners
    // would hear nothing of what is sent.
    scope.Single<Core::BroadcastMessenger<GameMessage>, Core::IMessageSender<GameMessage>,
                 Core::IMessageReceiver<GameMessage>>();
    scope.EntryPoint<ScheduleController>();
    scope.Single<UnitGroupsController>();
    scope.Single<UnitIncomesController>();
    scope.EntryPoint<UnitsController>();
    scope.Single<IntentsController>();
    scope.EntryPoint<ProfilesController>();
    scope.EntryPoint<NecessitiesController>();
    scope.EntryPoint<BattlesController>();
    scope.EntryPoint<IsolatorController>();
    scope.EntryPoint<InfirmaryController>();
    scope.EntryPoint<FightingArenaController>();
    // It counts no time by itself after construction; the callback below switches it on and off
    // through SetEnabled.
    scope.Single<GarbageController>();
    scope.Single<VisitingController>();
    scope.Single<ItemsController>();
    // Its constructor wipes the item counts of the record and subscribes to OnActivated. An
    // activation that happens before it exists therefore passes it by, and its carts stay empty
    // until the next one.
    scope.Single<CartsController>();
    scope.EntryPoint<BankController>();
    scope.EntryPoint<BonusesController>();
    scope.Single<GiftController>();
    scope.EntryPoint<IncomeMultiplierController>();
    scope.EntryPoint<RoyalMusterController>();
    scope.EntryPoint<ResearchController>();
    scope.EntryPoint<DecorationsController>();
    scope.EntryPoint<QuestsController>();
    scope.Single<StaffDuties>();
    scope.Single<ConstructionsController>();
    scope.Single<Core::RewardsController>();

    // Rewards go to the location that the player is looking at, and so does garbage.
    scope.OnBuild([this](Engine::Scope& built) {
        // Both objects are fetched from the built scope, since they can't be resolved while the
        // registrations are still being made.
        auto& rewards = built.Get<Core::RewardsController>();
        // The present state goes along with the subscription, as the event itself tells only of
        // later changes and the location may already be active.
        location->OnActivated.AddListener(&rewards, &Core::RewardsController::SetEnabled, location->IsActive());
        auto& garbage = built.Get<GarbageController>();
        // A state that the garbage already has does no harm here, because SetEnabled ignores it.
        location->OnActivated.AddListener(&garbage, &GarbageController::SetEnabled, location->IsActive());
    });
}

void LocationScope::Describe(Engine::Description<LocationScope>& d) {
    d.Bases<ScopeObject>();
}

} // namespace Game::Controller
