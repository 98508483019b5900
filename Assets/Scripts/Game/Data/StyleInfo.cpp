#include "Game/Data/StyleInfo.h"

namespace Game::Data {

void HighlightMaterial::Describe(Engine::Description<HighlightMaterial>& d) {
    d.Authored<&HighlightMaterial::cover, &HighlightMaterial::glow>();
}

void BlinkingMaterial::Describe(Engine::Description<BlinkingMaterial>& d) {
    d.Authored<&BlinkingMaterial::material, &BlinkingMaterial::colors>();
}

void StyleInfo::Describe(Engine::Description<StyleInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&StyleInfo::positiveTextColor, &StyleInfo::negativeTextColor, &StyleInfo::darkPositiveTextColor,
               &StyleInfo::darkNegativeTextColor, &StyleInfo::blinkSpeed, &StyleInfo::highlightVacant,
               &StyleInfo::highlightOwned, &StyleInfo::durationShow, &StyleInfo::durationHide>();
}

} // namespace Game::Data
