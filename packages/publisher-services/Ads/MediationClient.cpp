#include "packages/publisher-services/Ads/MediationClient.h"

#include "engine/device/Journal.h"
#include "engine/runtime/Enum.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Settings.h"
#include "packages/publisher-services/Ads/Film.h"

namespace Korvane::Services {

using namespace Engine;

// What a network needs to find a video.
constexpr double SecondsToLoad = 1;

static void Note(const Json::Object& request) {
    Program::Part<Journal>().Write("Ads", request);
}

Task<> MediationClient::Start() {
    Note({{"request", "Initialize"}});
    co_await NextFrame();
    OnInitialized();
}

Task<> MediationClient::LoadAsync(Kind kind, std::string unit) {
    Note({{"request", "Load"}, {"kind", EnumName(kind)}, {"unit", unit}});
    co_await Delay(SecondsToLoad, Clock::Unscaled);
    ready.insert(kind);
    OnLoaded(kind);
}

void MediationClient::Show(Kind kind) {
    Note({{"request", "Show"}, {"kind", EnumName(kind)}});
    ready.erase(kind);
    if (kind == Kind::Rewarded)
        ShowFilm();
    else
        HideLater(kind).Forget();
}

// Whoever shows it may go on before he hears that it is gone.
Task<> MediationClient::HideLater(Kind kind) {
    co_await NextFrame();
    OnHidden(kind);
}

void MediationClient::ShowFilm() {
    try {
        Film& film = Film::Show();
        film.OnReward.AddListener(this, [this] {
            Note({{"request", "Reward"}});
            OnRewardReceived.RaiseIsolated();
            if (const double revenue = Settings::Number("adRevenue", 0); revenue > 0)
                OnRevenuePaid(Kind::Rewarded, revenue);
        });
        film.OnClose.AddListener(this, [this] { OnHidden(Kind::Rewarded); });
    } catch (const std::exception& failure) {
        Log::Exception(failure, "The rewarded video can't be shown");
        OnDisplayFailed(Kind::Rewarded);
    }
}

void MediationClient::ShowBanner(bool positionAtBottom) {
    Note({{"request", "ShowBanner"}, {"edge", positionAtBottom ? "bottom" : "top"}});
}

void MediationClient::HideBanner() {
    Note({{"request", "HideBanner"}});
}

} // namespace Korvane::Services
