// The light of a scene: four colours and where the sun stands. Another time of day is another set of these values.
#pragma once

#include "engine/scene/Component.h"

namespace Engine {

struct SceneLight {
    Vector3 toSun{-0.55f, 1, -0.12f}; // to the right in the picture, up, away from the viewer
    Color sun{1, 0.914f, 0.769f};
    float sunPower = 0.86f;
    Color sky{0.812f, 0.878f, 1};
    float skyPower = 0.54f;
    Color bounce{0.949f, 0.706f, 0.549f}; // what the ground gives back
    float bouncePower = 0.42f;
    Color rim{1, 0.902f, 0.784f}; // along the edges of round things
    float rimPower = 0.22f;
    float lampPower = 0; // how brightly lamps shine
    Color lamp{1, 0.78f, 0.47f};
    float blue = 0;                         // how much of their own colour things lose to that of the sky: moonlight
    float softness = 0.6f;                  // how far the edges of shadows run out
    Color distance{0.827f, 0.945f, 0.918f}; // what far water fades into

    bool operator==(const SceneLight&) const = default;
    static void Describe(Description<SceneLight>& d);
};

// The first active one lights all scenes.
class Sunlight final : public Component {
public:
    SceneLight light;
    static void Describe(Description<Sunlight>& d);
};

} // namespace Engine
