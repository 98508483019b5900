// The networks that advertisements can come from.
#pragma once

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
