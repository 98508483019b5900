#include "Game/Data/StyleInfo.h"

namespace Game::Data {

void StyleInfo::Describe(Engine::Description<StyleInfo>& d) {
    d.Bases<Asset>();
    d.Authored("positiveTextColor", &StyleInfo::positiveTextColor);
    d.Authored("negativeTextColor", &StyleInfo::negativeTextColor);
    d.Authored("darkPositiveTextColor", &StyleInfo::darkPositiveTextColor);
    d.Authored("darkNegativeTextColor", &StyleInfo::darkNegativeTextColor);
    d.Authored("blinkSpeed", &StyleInfo::blinkSpeed);
    d.Authored("highlightVacant", &StyleInfo::highlightVacant);
    d.Authored("highlightOwned", &StyleInfo::highlightOwned);
    d.Authored("durationShow", &StyleInfo::durationShow);
    d.Authored("durationHide", &StyleInfo::durationHide);
}

} // namespace Game::Data
