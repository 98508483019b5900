/*
 * Lists which fields of the scene's light are authored; the component names its light as one
 * field, whose own parts come from the light's description.
 */
#include "engine/scene/Sunlight.h"

namespace Engine {

void SceneLight::Describe(Description<SceneLight>& d) {
    d.Authored<&SceneLight::toSun, &SceneLight::sun, &SceneLight::sunPower, &SceneLight::sky, &SceneLight::skyPower,
               &SceneLight::bounce, &SceneLight::bouncePower, &SceneLight::rim, &SceneLight::rimPower,
               &SceneLight::lampPower, &SceneLight::lamp, &SceneLight::blue, &SceneLight::softness,
               &SceneLight::distance>();
}

void Sunlight::Describe(Description<Sunlight>& d) {
    d.Bases<Component>();
    d.Authored<&Sunlight::light>();
}

} // namespace Engine
