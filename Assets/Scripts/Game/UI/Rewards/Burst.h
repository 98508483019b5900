// Grows and fades away whenever it is switched on: sparks, rings of light.
#pragma once

#include "engine/scene/Component.h"

namespace Game::UI {

class Burst : public Engine::Component {
public:
    static void Describe(Engine::Description<Burst>& d);

protected:
    void OnEnable() override;

private:
    float from = 0.3f, to = 1.3f; // scales
    float duration = 0.5f;        // seconds
};

} // namespace Game::UI
