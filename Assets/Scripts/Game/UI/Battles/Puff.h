// Lets a cloud of dust breathe, each at its own beat.
#pragma once

#include "engine/scene/Component.h"

namespace Game::UI {

class Puff final : public Engine::Component {
public:
    static void Describe(Engine::Description<Puff>& d) { d.Bases<Component>(); }

protected:
    void OnEnable() override;
    void OnDisable() override;
};

} // namespace Game::UI
