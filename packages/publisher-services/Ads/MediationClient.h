// Stands in for the service that finds advertisements, which computers don't have. Its rewarded videos are films of our
// own; of the others one sees only the lines in the journal.
#pragma once

#include "engine/runtime/Event.h"
#include "engine/runtime/Task.h"

#include <set>
#include <string>

namespace Korvane::Services {

class MediationClient : public Engine::Trackable {
public:
    enum class Kind { Interstitial, Rewarded, Banner };

    Engine::Event<> OnInitialized;
    Engine::Event<Kind> OnLoaded, OnDisplayFailed, OnHidden;
    Engine::Event<Kind, std::string> OnLoadFailed; // with what went wrong
    Engine::Event<> OnRewardReceived;
    Engine::Event<Kind, double> OnRevenuePaid; // in US dollars

    void Initialize() { Start().Forget(); }
    void Load(Kind kind, const std::string& unit) { LoadAsync(kind, unit).Forget(); }
    bool IsReady(Kind kind) const { return ready.contains(kind); }
    void Show(Kind kind);
    void ShowBanner(bool positionAtBottom);
    void HideBanner();

private:
    Engine::Task<> Start();
    Engine::Task<> LoadAsync(Kind kind, std::string unit);
    Engine::Task<> HideLater(Kind kind);
    void ShowFilm();

    std::set<Kind> ready;
};

} // namespace Korvane::Services
