// The way to the publisher's own library. Before its start it takes nothing and knows nothing.
#pragma once

#include "engine/scene/Component.h"

namespace Korvane::Services {

class KorvaneAds final : public Engine::Component {
public:
    void Init(bool isPersonalizedEnabled);
    // Its name, and up to four values.
    void SendEvent(const std::vector<std::string>& texts) const;

    std::string GetUserIds() const;
    // Asked for until the library knows it.
    std::string GetReferrer();
    int64_t GetReferrerInstallTime() const;

    static void Describe(Engine::Description<KorvaneAds>& d);

private:
    bool hasSdk = false;
    std::string cachedReferrer;
};

} // namespace Korvane::Services
