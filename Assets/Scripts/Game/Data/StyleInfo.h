// The look that screens and the world share: colours of good and bad numbers, how rooms glow, how long things appear.
#pragma once

#include "engine/canvas/ColorGradient.h"
#include "engine/runtime/Asset.h"

namespace Game::Data {

class StyleInfo : public Engine::Asset {
public:
    Engine::Color positiveTextColor, negativeTextColor;         // on dark
    Engine::Color darkPositiveTextColor, darkNegativeTextColor; // on light
    float blinkSpeed = 1;
    Engine::ColorGradient highlightVacant, highlightOwned; // the colours that a highlighted room runs through
    float durationShow = 0.25f, durationHide = 0.2f;       // seconds that badges and windows take to come and go

    static void Describe(Engine::Description<StyleInfo>& d);
};

} // namespace Game::Data
