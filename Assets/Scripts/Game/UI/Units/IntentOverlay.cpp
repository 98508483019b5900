#include "Game/UI/Units/IntentOverlay.h"

#include "Game/Data/Units/IntentsInfo.h"
#include "Game/UI/Units/UnitOverlay.h"
#include "Game/UI/Units/UnitOverlayElement.h"
#include "Game/View/Profiles/ProfileResolvers.h"
#include "Game/View/Units/UnitAnimatorController.h"
#include "Game/View/Units/UnitView.h"
#include "engine/canvas/Icon.h"
#include "engine/runtime/Scope.h"

#include <algorithm>

namespace Game::UI {

void IntentOverlay::OnStart() {
    unitOverlay = Object().Get<UnitOverlay>();
    auto* const animator = unitView->Object().GetInChildren<View::UnitAnimatorController>(true);
    if (unitOverlay && animator)
        animator->OnActionAnimationChanged.AddListener(this, &IntentOverlay::UpdateAnimation);
}

void IntentOverlay::UpdateAnimation(Engine::AnimationClip*, const View::IAnimationResolver* resolver) {
    shown.Remove(*unitOverlay);
    const auto* const cause = dynamic_cast<const View::IIntentResolver*>(resolver);
    const Data::IntentInfo* const info = cause ? intentsInfo->TryGet(cause->IntentId()) : nullptr;
    if (!info)
        return;
    const auto entry = std::ranges::find(intents, cause->IntentId(), &IntentSign::intent);
    if (entry == intents.end())
        return;
    Engine::Scope scope(container);
    scope.Instance(std::make_shared<Data::IntentInfo>(*info));
    shown.Show(*unitOverlay, entry->sign, scope);
}

void IntentUI::OnCreate() {
    if (icon)
        icon->SetName(intentInfo->icon);
}

void IntentOverlay::IntentSign::Describe(Engine::Description<IntentSign>& d) {
    d.Authored<&IntentSign::intent, &IntentSign::sign>();
}

void IntentOverlay::Describe(Engine::Description<IntentOverlay>& d) {
    d.Bases<Component>();
    d.Authored<&IntentOverlay::intents>();
    d.Injected(&IntentOverlay::container);
    d.Injected(&IntentOverlay::unitView);
    d.Injected(&IntentOverlay::intentsInfo);
}

void IntentUI::Describe(Engine::Description<IntentUI>& d) {
    d.Bases<Component>();
    d.Authored<&IntentUI::icon>();
    d.Injected(&IntentUI::intentInfo);
}

} // namespace Game::UI
