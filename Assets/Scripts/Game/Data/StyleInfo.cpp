#include "Game/Data/StyleInfo.h"

namespace Game::Data {

void StyleInfo::Describe(Engine::Description<StyleInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&StyleInfo::positiveTextColor, &StyleInfo::negativeTextColor, &StyleInfo::darkPositiveTextColor,
               &StyleInfo::darkNegativeTextColor, &StyleInfo::blinkSpeed, &StyleInfo::highlightVacant,
               &StyleInfo::highlightOwned, &StyleInfo::durationShow, &StyleInfo::durationHide>();
}

} // namespace Game::Data
