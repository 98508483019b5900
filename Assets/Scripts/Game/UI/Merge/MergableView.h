// Marks what of a cell of the merge board is the thing that lies there, for those who look for it in a scene.
#pragma once

#include "engine/scene/Component.h"

namespace Game::UI {

class MergableView final : public Engine::Component {
public:
    static void Describe(Engine::Description<MergableView>& d) { d.Bases<Component>(); }
};

} // namespace Game::UI
