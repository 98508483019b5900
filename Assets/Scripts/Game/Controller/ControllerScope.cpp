#include "Game/Controller/ControllerScope.h"

#include "Core/Ads/AdsController.h"
#include "Core/Audio/AudioController.h"
#include "Core/Input/InputController.h"
#include "Core/Messenger/StrictMessenger.h"
#include "Core/Rewards/RewardController.h"
#include "Core/Rewards/RewardsController.h"
#include "Core/Time/TimeController.h"
#include "Core/Time/TimeSlot.h"
#include "Core/Trade/TradeController.h"
#include "Core/Trade/TradeSlot.h"
#include "Game/Controller/Analytics/AnalyticsController.h"
#include "Game/Controller/Events/RealEventsController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Controller/Merge/MergeController.h"
#include "Game/Controller/Notifications/NotificationController.h"
#include "Game/Controller/Profiles/ProfilesAvailabilityController.h"
#include "Game/Controller/Skins/SkinsController.h"
#include "Game/Controller/Tutorial/TutorialController.h"
#include "Game/Data/AnalyticsInfo.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Locations/LocationsSlot.h"
#include "Game/Data/Profiles/ProfilesInfo.h"
#include "Game/Data/Profiles/ProfilesSlot.h"
#include "Game/Data/RemoteBalance/RemoteBalanceInfo.h"
#include "Game/Data/TutorialSlot.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/scene/Scene.h"
#include "packages/helpers/Tables/RemoteData.h"
#include "packages/persistence/State.h"
#include "packages/persistence/Storage.h"
#include "packages/publisher-services/IKorvane.h"
#include "packages/publisher-services/KorvaneLocator.h"

namespace Game::Controller {

using Korvane::Helpers::RemoteData;
using Korvane::Persistence::Storage;

ControllerScope::ControllerScope() {
    isBuiltByHand = true;
    parentScope = "DataScope";
}

Engine::Task<> ControllerScope::BuildWhenReady() {
    const Korvane::Services::IKorvane& services = Korvane::Services::KorvaneLocator::GetPlugin();
    if (!services.IsSdkInited())
        co_await Engine::Until([&] { return services.IsSdkInited(); });

    std::vector<Engine::Task<>> waits;
    if (waitForRemoteData)
        for (RemoteData* const table : Above().All<RemoteData>()) {
            table->Init(); // it may be that nobody else does
            if (!table->IsReady())
                waits.push_back(Engine::AsTask(table->OnDataReady.Next()));
        }
    Storage& storage = Above().Get<Storage>();
    if (!storage.IsInitialized())
        waits.push_back(Engine::AsTask(storage.OnInitialized().Next()));
    if (!waits.empty()) {
        co_await Engine::WhenAll(std::move(waits));
        co_await Engine::NextFrame();
    }
    Build();
}

// In the order in which they start.
void ControllerScope::Configure(Engine::Scope& scope) {
    Storage& storage = Above().Get<Storage>();
    for (const Engine::Class* const type : storage.GetSlotsFactory().UniqueSlotTypes())
        scope.Instance(storage.GetState()->Get(*type));
    Core::RewardFactory::RegisterIn(scope);
    scope.Single<Core::StrictMessenger<Core::RewardMessage>, Core::IMessageSender<Core::RewardMessage>,
                 Core::IMessageConsumer<Core::RewardMessage>>();
    if (auto* const audio = Engine::Scenes::Current().FindFirst<Core::AudioController>(true))
        scope.Instance(*audio);
    scope.EntryPoint<Core::TradeController>();
    scope.EntryPoint<Core::InputController>();
    scope.Single<Core::TimeController>();
    scope.Single<Core::AdsController>();
    scope.EntryPoint<AnalyticsController, Core::AnalyticsController, Core::IAnalyticsController>();
    scope.EntryPoint<NotificationController>(); // the first report names the notice that opened the game
    scope.Single<LocationsController>();
    scope.Single<ProfilesAvailabilityController>();
    scope.Single<SkinsController>();
    scope.Single<TutorialController>();
    scope.Single<MergablesManager>();
    scope.EntryPoint<MergeController>();
    scope.Single<Core::RewardsController>(); // for what events give, wherever the player is
    scope.Single<RealEventsController>();
}

void ControllerScope::Describe(Engine::Description<ControllerScope>& d) {
    d.Bases<ScopeObject>();
    d.Authored<&ControllerScope::waitForRemoteData>();
}

} // namespace Game::Controller
