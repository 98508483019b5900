#include "Core/RegisterCore.h"

#include "Core/Ads/AdsContext.h"
#include "Core/Arithmetics/Sequences.h"
#include "Core/Rewards/ComplexReward.h"
#include "Core/Rewards/MoneyReward.h"
#include "Core/Rewards/RewardButton.h"
#include "Core/Rewards/RewardsController.h"
#include "Core/SceneTools/BehaviourEvents.h"
#include "Core/SceneTools/CameraFieldOfView.h"
#include "Core/SceneTools/CameraObservableAspect.h"
#include "Core/SceneTools/DelayedInvoke.h"
#include "Core/SceneTools/RotationFromPosition.h"
#include "Core/Time/TimeInfo.h"
#include "Core/Time/Timer.h"
#include "Core/Trade/MoneyAds.h"
#include "Core/Trade/MoneyIndicator.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Core/Trade/TradeController.h"
#include "Core/Trade/TraderBehaviour.h"
#include "Core/UI/RegisterUI.h"

namespace Core {

void RegisterCore() {
    RegisterSequences();
    RegisterUI();
    Engine::Class::Register<AdsContext, AdsInfo, TimeInfo, TradeInfo, MoneySoft, MoneyHard, MoneyFree, MoneyComplex,
                            MoneyAds, TraderAds, TraderBehaviour, MoneyRewardInfo, ComplexRewardInfo, Timer>();
    Engine::Class::Register<TradeButton, MoneyIndicator, RewardButton>();
    Engine::Class::Register<BehaviourEvents, DelayedInvoke, RotationFromPosition>();
    Engine::Class::Register<CameraObservableAspect, CameraFieldOfView>();
    RewardFactory::Register<MoneyRewardInfo, MoneyRewardController>();
    RewardFactory::Register<ComplexRewardInfo, ComplexRewardController>();
}

} // namespace Core
