// How often advertisements may interrupt the player.
#pragma once

#include "engine/runtime/Asset.h"

namespace Core {

// Interstitials come between two things, rewarded videos are watched for a reward.
enum class AdsType { Interstitial = 0, Rewarded = 1 };

class AdsInfo : public Engine::Asset {
public:
    uint16_t interstitialCooldown = 45; // seconds from one interstitial to the next
    // A player who has just watched a rewarded video is left alone for a whole cooldown.
    bool rewardedVideoResetsInterstitialCooldown = false;

    static void Describe(Engine::Description<AdsInfo>& d);
};

} // namespace Core
