#include "Core/Ads/AdsContext.h"

#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Words.h"

namespace Core {

void AdsContext::OnStart() {
    if (!Engine::IsBlank(name))
        context = ads->RetainContext(name);
}

// A frame later, after whatever was retained while it existed.
static Engine::Task<> ReleaseLater(AdsController& ads, AdsController::Context context) {
    co_await Engine::NextFrame();
    ads.ReleaseContext(context);
}

void AdsContext::OnDestroy() {
    if (context && ads)
        ReleaseLater(*ads, context).Forget();
}

void AdsContext::Describe(Engine::Description<AdsContext>& d) {
    d.Bases<Component>();
    d.Authored<&AdsContext::name>();
    d.Injected(&AdsContext::ads);
}

} // namespace Core
