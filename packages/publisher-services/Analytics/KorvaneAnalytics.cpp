#include "packages/publisher-services/Analytics/KorvaneAnalytics.h"

#include "engine/scene/Scene.h"
#include "packages/publisher-services/Platform/KorvaneAds.h"

namespace Korvane::Services {

KorvaneAds* KorvaneAnalytics::Bridge() {
    return Engine::Scenes::Current().FindFirst<KorvaneAds>(true);
}

void KorvaneAnalytics::Init(bool allowPersonalized, bool) {
    if (KorvaneAds* const bridge = Bridge())
        bridge->Init(allowPersonalized);
    isInited = true;
}

void KorvaneAnalytics::SendEvent(const std::string& name, const AnalyticsProperties& properties) {
    if (properties.IsEmpty())
        return SendEvent({name});
    std::string values;
    for (const auto& [key, value] : properties)
        values += key + ": " + AsText(value) + "; ";
    SendEvent({name, values});
}

void KorvaneAnalytics::SendEvent(const std::vector<std::string>& texts) {
    if (const KorvaneAds* const bridge = isInited ? Bridge() : nullptr)
        bridge->SendEvent(texts);
}

} // namespace Korvane::Services
