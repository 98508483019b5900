#include "packages/publisher-services/KorvaneLocator.h"

#include "packages/publisher-services/Consent/UserPrivacy.h"
#include "packages/publisher-services/KorvanePlugin.h"

#include <atomic>

namespace Korvane::Services {

namespace {

// What was found once. Advertisements ask for it on their own threads.
std::atomic<IKorvane*> instance;

class DummyPlugin final : public IKorvane {
public:
    bool IsSdkInited() const override { return true; }
    bool IsAdsInited() const override { return true; }
    // The action is dropped, so nothing may depend on its being run.
    void ExecuteWithDelay(double, Action) override {}
};

struct Dummy {
    std::unique_ptr<DummyPlugin> plugin;
};

} // namespace

static IKorvane& FindPlugin() {
    if (KorvanePlugin::IsInstanced())
        return *KorvanePlugin::Instance();
    if (auto* const plugin = Engine::Scenes::Current().FindFirst<KorvanePlugin>(true))
        return *plugin; // about to be created
    Engine::Log::Warning("Korvane SDK not configured properly at this scene. Create dummy.");
    return *(Engine::Program::Part<Dummy>().plugin = std::make_unique<DummyPlugin>());
}

IKorvane& KorvaneLocator::GetPlugin() {
    if (IKorvane* const known = instance)
        return *known;
    IKorvane& found = FindPlugin();
    instance = &found;
    return found;
}

// The next program looks for its own.
IKorvane::~IKorvane() {
    // Clears the address only if it is still this object's, so the end of another plugin doesn't
    // lose the one in use.
    IKorvane* self = this;
    instance.compare_exchange_strong(self, nullptr);
}

UserPrivacy& KorvaneLocator::UserPrivacyData() {
    return Engine::Program::Part<UserPrivacy>();
}

} // namespace Korvane::Services
