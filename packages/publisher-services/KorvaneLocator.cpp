#include "packages/publisher-services/KorvaneLocator.h"

#include "packages/publisher-services/Consent/UserPrivacy.h"
#include "packages/publisher-services/KorvanePlugin.h"

namespace Korvane::Services {

namespace {

class DummyPlugin final : public IKorvane {
public:
    bool IsSdkInited() const override { return true; }
    bool IsAdsInited() const override { return true; }
    void ExecuteWithDelay(double, Action) override {}
};

struct Dummy {
    std::unique_ptr<DummyPlugin> plugin;
};

} // namespace

IKorvane& KorvaneLocator::GetPlugin() {
    auto& [dummy] = Engine::Program::Part<Dummy>();
    if (dummy)
        return *dummy;
    if (KorvanePlugin::IsInstanced())
        return *KorvanePlugin::Instance();
    if (auto* const plugin = Engine::Scenes::Current().FindFirst<KorvanePlugin>(true))
        return *plugin; // about to be created
    Engine::Log::Warning("Korvane SDK not configured properly at this scene. Create dummy.");
    dummy = std::make_unique<DummyPlugin>();
    return *dummy;
}

UserPrivacy& KorvaneLocator::UserPrivacyData() {
    return Engine::Program::Part<UserPrivacy>();
}

} // namespace Korvane::Services
