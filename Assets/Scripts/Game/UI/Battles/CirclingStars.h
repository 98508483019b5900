// Lets what stands on its object circle around the middle, as stars do over a dizzy head.
#pragma once

#include "engine/scene/Component.h"

namespace Game::UI {

class CirclingStars final : public Engine::Component {
public:
    static void Describe(Engine::Description<CirclingStars>& d) { d.Bases<Component>(); }

protected:
    void OnFrame() override;
};

} // namespace Game::UI
