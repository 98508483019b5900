// The look that screens and the world share: colours of good and bad numbers, how rooms glow, how long things appear.
#pragma once

#include "engine/canvas/ColorGradient.h"
#include "engine/runtime/Asset.h"

namespace Game::Data {

// How a highlighted module is drawn.
struct HighlightMaterial {
    Engine::Color color; // of the moment; the StyleView of the scene lets it pulse
    float cover =
        0; // from 0, which leaves the module's own colours as far as that one is clear, to 1 for that one alone
    float glow = 0; // at least

    static void Describe(Engine::Description<HighlightMaterial>& d);
};

struct BlinkingMaterial {
    HighlightMaterial material;
    Engine::ColorGradient colors; // that it runs through

    static void Describe(Engine::Description<BlinkingMaterial>& d);
};

class StyleInfo : public Engine::Asset {
public:
    Engine::Color positiveTextColor, negativeTextColor;         // on dark
    Engine::Color darkPositiveTextColor, darkNegativeTextColor; // on light
    float blinkSpeed = 1;
    BlinkingMaterial highlightVacant, highlightOwned; // of a room that could be built, and of one that stands
    float durationShow = 0.25f, durationHide = 0.2f;  // seconds that badges and windows take to come and go

    static void Describe(Engine::Description<StyleInfo>& d);
};

} // namespace Game::Data
