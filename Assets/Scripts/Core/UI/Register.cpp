/*
 * Enters the interface components of Core into the engine's class registry with a single call. The
 * types are handed over as template arguments, so the header of each one has to be included here,
 * and no component is created by the call.
 */
#include "Core/UI/Effects/AdvancedOutline.h"
#include "Core/UI/Effects/Distortion.h"
#include "Core/UI/Effects/Gradient.h"
#include "Core/UI/Effects/RoundedRect.h"
#include "Core/UI/HoldableButton.h"
#include "Core/UI/Layout/AspectRatioFitterSprite.h"
#include "Core/UI/Layout/ContentSizeFitterSmoothed.h"
#include "Core/UI/Layout/CoversScene.h"
#include "Core/UI/Layout/ObscureRect.h"
#include "Core/UI/Layout/RadialLayout.h"
#include "Core/UI/Layout/RectTransformEvents.h"
#include "Core/UI/Layout/RectTransformNotchAdapter.h"
#include "Core/UI/Layout/RectTransformSafeAreaAdapter.h"
#include "Core/UI/Layout/WorldAnchor.h"
#include "Core/UI/PlayerPrefsToggle.h"
#include "Core/UI/ProgressBar.h"
#include "Core/UI/RandomSpriteImage.h"
#include "Core/UI/Switch.h"
#include "Core/UI/UIInvariantScale.h"

namespace Core {

using Engine::Class;

void RegisterUI() {
    // A component that joins the list needs its include above as well. UIInvariantScaleOnStart has
    // none of its own, because it is declared in the header of UIInvariantScale.
    Class::Register<HoldableButton, Switch, PlayerPrefsToggle, ProgressBar, RandomSpriteImage, UIInvariantScale,
                    UIInvariantScaleOnStart, Gradient, AdvancedOutline, Distortion, RoundedRect,
                    AspectRatioFitterSprite, ContentSizeFitterSmoothed, RadialLayout, WorldAnchor, CoversScene,
                    ObscureRect, RectTransformSafeAreaAdapter, RectTransformNotchAdapter, RectTransformEvents>();
}

} // namespace Core
