// In which order a window lists the parts of a module.
#pragma once

#include <vector>

namespace Game::View {
class ModuleView;
}

namespace Game::UI {

// What can be upgraded of a module. First the module itself, if it has higher levels. Then its parts, kind by kind, the
// cheapest kind first, and so within each kind. What costs the same stands in the order of its first upgrade's price,
// then as it stands in the scene.
std::vector<View::ModuleView*> SubmodulesInOrder(View::ModuleView& module);

} // namespace Game::UI
