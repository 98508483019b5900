// What a window shows when one parameter of the location leaves no room for an upgrade.
#pragma once

#include "engine/scene/References.h"

namespace Game::Data {
class ParamId;
}

namespace Game::UI {

struct ResourceLimitWarning {
    Data::ParamId* paramId = nullptr;
    Engine::Ref<Engine::SceneObject> warningUI;

    static void Describe(Engine::Description<ResourceLimitWarning>& d);
};

// Shows the first warning for each of these parameters and hides all others. Gives the key of what one of them says.
std::string ShowWarnings(const std::vector<ResourceLimitWarning>& warnings,
                         const std::vector<Data::ParamId*>& failures);

} // namespace Game::UI
