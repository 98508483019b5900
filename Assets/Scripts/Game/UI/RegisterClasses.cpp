#include "Game/UI/RegisterClasses.h"

#include "Game/UI/Bank/BankButton.h"
#include "Game/UI/Bank/BankModal.h"
#include "Game/UI/Bank/BankUI.h"
#include "Game/UI/Controls/Badge.h"
#include "Game/UI/Controls/ButtonColor.h"
#include "Game/UI/Controls/ButtonFX.h"
#include "Game/UI/Controls/ButtonToolTip.h"
#include "Game/UI/Controls/ProgressBarFlow.h"
#include "Game/UI/Controls/SliderUI.h"
#include "Game/UI/Controls/Tab.h"
#include "Game/UI/Controls/TabsGroup.h"
#include "Game/UI/Controls/ToggleSound.h"
#include "Game/UI/Controls/TradeButtonColor.h"
#include "Game/UI/HUD/HUDCounter.h"
#include "Game/UI/HUD/HUDModal.h"
#include "Game/UI/LoadingScreen.h"
#include "Game/UI/Messenger/GameMessageUI.h"
#include "Game/UI/Messenger/GameMessengerUI.h"
#include "Game/UI/Modals/BackButtonModalReaction.h"
#include "Game/UI/Modals/DisappearWhenModalObscured.h"
#include "Game/UI/Modals/ModalAnimator.h"
#include "Game/UI/Modals/ModalSound.h"
#include "Game/UI/Modals/QuitModal.h"
#include "Game/UI/Modals/RelativeDrawOrder.h"
#include "Game/UI/Modals/SavingModal.h"
#include "Game/UI/Modals/SavingUI.h"
#include "Game/UI/Modules/ConstructionOverlay.h"
#include "Game/UI/Modules/ModuleConstructionModal.h"
#include "Game/UI/Modules/ModuleOverlays.h"
#include "Game/UI/Modules/ModuleToggle.h"
#include "Game/UI/Modules/ModuleUI.h"
#include "Game/UI/Modules/ModuleUpgradeModal.h"
#include "Game/UI/Modules/StaffLimitWarning.h"
#include "Game/UI/Modules/UpgradeModuleButton.h"
#include "Game/UI/Params/ParamLegendUI.h"
#include "Game/UI/Params/ParamUI.h"
#include "Game/UI/Params/ParamUITarget.h"
#include "Game/UI/Params/ParamsUITargetProvider.h"
#include "Game/UI/Rewards/Burst.h"
#include "Game/UI/Rewards/RewardTextView.h"
#include "Game/UI/Rewards/RewardUIEffects.h"
#include "Game/UI/Rewards/RewardUIEffectsCanvas.h"
#include "Game/UI/Schedule/ScheduleIndicator.h"
#include "Game/UI/TestButtons.h"
#include "Game/UI/UIScope.h"

namespace Game::UI {

using Engine::Class;
using Engine::Operations;

void RegisterClasses() {
    Class::Register<BackButtonModalReaction, ButtonFX, DisappearWhenModalObscured, LoadingScreen, ModalAnimator,
                    ModalSound, QuitModal, RelativeDrawOrder, SavingModal, SavingUI, TestButtons>();
    Class::Register<UIScope, UIScope::SimpleModal, UIScope::ShopModal, ParamUI, ParamLegendUI, ParamUITarget,
                    ParamsUITargetProvider>();
    Class::Register<Badge, ButtonColor, TradeButtonColor, ButtonToolTip, ToggleSound, SliderUI, Tab, TabsGroup,
                    ProgressBarFlow>();
    Class::Register<HUDModal, HUDCounter, ScheduleIndicator, GameMessengerUI, GameMessageUI>();
    Class::Register<RewardUIEffects, RewardUIEffectsCanvas, RewardTextView, Burst>();
    Class::Register<ModuleUpgradeModal, ModuleConstructionModal, ModuleToggle, ModuleUI, StaffLimitWarning,
                    UpgradeModuleButton, ModuleOverlays, ConstructionOverlay>();
    Class::Register<BankModal, BankUI, BankButton>();
    Operations::Register("Obsolete", &Badge::Obsolete);
    Operations::Register("AnimatedShow", &Badge::AnimatedShow);
    Operations::Register("AnimatedHide", &Badge::AnimatedHide);
    Operations::Register<Badge, bool>("UpdateState", &Badge::UpdateState);
    Operations::Register("AnimateNo", &ButtonFX::AnimateNo);
    Operations::Register("Hide", &BackButtonModalReaction::Hide);
    Operations::Register("ShowQuit", &BackButtonModalReaction::ShowQuit);
    Operations::Register("Open", &LoadingScreen::Open);
    Operations::Register("Close", &LoadingScreen::Close);
    Operations::Register("ShowFailure", &LoadingScreen::ShowFailure);
    Operations::Register("SetProgress", &LoadingScreen::SetProgress);
}

} // namespace Game::UI
