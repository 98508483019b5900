/*
 * Picks a sign by the intent behind an animation. FindSign puts the intent's data into the scope,
 * from which IntentUI gets it injected and takes the name of its icon.
 */
#include "Game/UI/Units/IntentOverlay.h"

#include "Game/Data/Units/IntentsInfo.h"
#include "Game/View/Profiles/ProfileResolvers.h"
#include "engine/canvas/Icon.h"
#include "engine/runtime/Scope.h"

#include <algorithm>

namespace Game::UI {

const Engine::Template* IntentOverlay::FindSign(const View::IAnimationResolver* cause, Engine::Scope& scope) const {
    const auto* const wish = dynamic_cast<const View::IIntentResolver*>(cause);
    const Data::IntentInfo* const info = wish ? intentsInfo->TryGet(wish->IntentId()) : nullptr;
    // For a cause that is no intent, info is null, so whatever this search finds is ignored.
    const auto entry = std::ranges::find(intents, wish ? wish->IntentId() : nullptr, &IntentSign::intent);
    if (!info || entry == intents.end())
        return nullptr;
    // The scope shares ownership of a copy, so the entry in intentsInfo stays out of its hands.
    scope.Instance(std::make_shared<Data::IntentInfo>(*info));
    // Points into the vector, so it holds as long as intents isn't changed.
    return &entry->sign;
}

void IntentUI::OnCreate() {
    if (icon)
        icon->SetName(intentInfo->icon);
}

void IntentOverlay::IntentSign::Describe(Engine::Description<IntentSign>& d) {
    d.Authored<&IntentSign::intent, &IntentSign::sign>();
}

void IntentOverlay::Describe(Engine::Description<IntentOverlay>& d) {
    d.Bases<CauseOverlay>();
    d.Authored<&IntentOverlay::intents>();
    d.Injected(&IntentOverlay::intentsInfo);
}

void IntentUI::Describe(Engine::Description<IntentUI>& d) {
    d.Bases<Component>();
    d.Authored<&IntentUI::icon>();
    d.Injected(&IntentUI::intentInfo);
}

} // namespace Game::UI
