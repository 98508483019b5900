#include "Core/Ads/AdsContext.h"
#include "Core/Ads/AdsInfo.h"

namespace Core {

using Engine::Class;

void RegisterAds() {
    Class::Register<AdsContext, AdsInfo>();
}

} // namespace Core
