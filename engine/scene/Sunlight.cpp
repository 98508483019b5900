#include "engine/scene/Sunlight.h"

namespace Engine {

void SceneLight::Describe(Description<SceneLight>& d) {
    d.Authored("toSun", &SceneLight::toSun);
    d.Authored("sun", &SceneLight::sun);
    d.Authored("sunPower", &SceneLight::sunPower);
    d.Authored("sky", &SceneLight::sky);
    d.Authored("skyPower", &SceneLight::skyPower);
    d.Authored("bounce", &SceneLight::bounce);
    d.Authored("bouncePower", &SceneLight::bouncePower);
    d.Authored("rim", &SceneLight::rim);
    d.Authored("rimPower", &SceneLight::rimPower);
    d.Authored("lampPower", &SceneLight::lampPower);
    d.Authored("distance", &SceneLight::distance);
}

void Sunlight::Describe(Description<Sunlight>& d) {
    d.Bases<Component>();
    d.Authored("light", &Sunlight::light);
}

} // namespace Engine
