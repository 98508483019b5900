// The networks that advertisements can come from, and what each may offer.
#pragma once

#include <functional>

namespace Korvane::Services {

enum class AdNetwork {
    KorvaneAds,
    Admob,
    EngineAds,
    Vungle,
    Adcolony,
    Tapjoy,
    Facebook,
    Applovin,
    Chartboost,
    None,
    IronSource,
    AppNext,
    Mopub,
    Dummy,
    Yandex
};

} // namespace Korvane::Services
