// Marks the building site that stands in a module while it is under construction, for those who look for it in a scene.
#pragma once

#include "engine/scene/Component.h"

namespace Game::View {

class ModuleConstructionView final : public Engine::Component {
public:
    static void Describe(Engine::Description<ModuleConstructionView>& d) { d.Bases<Component>(); }
};

} // namespace Game::View
