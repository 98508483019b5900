/*
 * Makes the controls known to the engine, the classes by their type and some methods of Badge and
 * ButtonFX under a text name.
 */
#include "Game/UI/Controls/Badge.h"
#include "Game/UI/Controls/ButtonColor.h"
#include "Game/UI/Controls/ButtonFX.h"
#include "Game/UI/Controls/ButtonToolTip.h"
#include "Game/UI/Controls/DropIn.h"
#include "Game/UI/Controls/PriceBonusUI.h"
#include "Game/UI/Controls/ProgressBarFlow.h"
#include "Game/UI/Controls/SliderUI.h"
#include "Game/UI/Controls/Tab.h"
#include "Game/UI/Controls/TabsGroup.h"
#include "Game/UI/Controls/ToggleSound.h"
#include "Game/UI/Controls/TradeButtonColor.h"
#include "engine/scene/Operations.h"

namespace Game::UI {

using Engine::Class;
using Engine::Operations;

void RegisterControls() {
    Class::Register<ButtonFX, Badge, ButtonColor, TradeButtonColor, ButtonToolTip, ToggleSound, SliderUI, Tab,
                    TabsGroup, ProgressBarFlow, DropIn>();
    // Their common base PriceBonusUI is abstract, so it isn't in the list.
    Class::Register<UpgradePriceBonusUI, ConstructionPriceBonusUI, StaffPriceBonusUI>();
    // The text is separate from the C++ name: when a method is renamed, the string must still
    // match whatever looks it up.
    Operations::Register("Obsolete", &Badge::Obsolete);
    Operations::Register("AnimatedShow", &Badge::AnimatedShow);
    Operations::Register("AnimatedHide", &Badge::AnimatedHide);
    Operations::Register<Badge, bool>("UpdateState", &Badge::UpdateState);
    Operations::Register("AnimateNo", &ButtonFX::AnimateNo);
}

} // namespace Game::UI
