#include "packages/publisher-services/Ads/KorvaneNetwork.h"

#include "engine/scene/Scene.h"
#include "packages/publisher-services/Consent/UserPrivacy.h"
#include "packages/publisher-services/KorvaneLocator.h"
#include "packages/publisher-services/Platform/KorvaneAds.h"

namespace Korvane::Services {

void KorvaneNetwork::OnBeginLoadInterstitial() {
    if (!isEnabled)
        return;
    if (auto* const library = Engine::Scenes::Current().FindFirst<KorvaneAds>(true))
        library->Init(KorvaneLocator::UserPrivacyData().CanShowPersonalizedAds());
}

} // namespace Korvane::Services
