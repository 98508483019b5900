#include "Game/UI/RegisterClasses.h"

#include "Game/UI/Controls/Badge.h"
#include "Game/UI/Controls/ButtonFX.h"
#include "Game/UI/LoadingScreen.h"
#include "Game/UI/Modals/BackButtonModalReaction.h"
#include "Game/UI/Modals/DisappearWhenModalObscured.h"
#include "Game/UI/Modals/ModalAnimator.h"
#include "Game/UI/Modals/ModalSound.h"
#include "Game/UI/Modals/QuitModal.h"
#include "Game/UI/Modals/RelativeDrawOrder.h"
#include "Game/UI/Params/ParamLegendUI.h"
#include "Game/UI/Params/ParamUI.h"
#include "Game/UI/Params/ParamUITarget.h"
#include "Game/UI/Params/ParamsUITargetProvider.h"
#include "Game/UI/TestButtons.h"
#include "Game/UI/UIScope.h"

namespace Game::UI {

using Engine::Class;
using Engine::Operations;

void RegisterClasses() {
    Class::Register<BackButtonModalReaction, ButtonFX, DisappearWhenModalObscured, LoadingScreen, ModalAnimator,
                    ModalSound, QuitModal, RelativeDrawOrder, TestButtons>();
    Class::Register<UIScope, Badge, ParamUI, ParamLegendUI, ParamUITarget, ParamsUITargetProvider>();
    Operations::Register("Obsolete", &Badge::Obsolete);
    Operations::Register("AnimatedShow", &Badge::AnimatedShow);
    Operations::Register("AnimatedHide", &Badge::AnimatedHide);
    Operations::Register("AnimateNo", &ButtonFX::AnimateNo);
    Operations::Register("Hide", &BackButtonModalReaction::Hide);
    Operations::Register("ShowQuit", &BackButtonModalReaction::ShowQuit);
    Operations::Register("Open", &LoadingScreen::Open);
    Operations::Register("Close", &LoadingScreen::Close);
    Operations::Register("SetProgress", &LoadingScreen::SetProgress);
}

} // namespace Game::UI
