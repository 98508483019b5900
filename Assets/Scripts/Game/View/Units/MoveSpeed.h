// How fast a unit goes.
#pragma once

namespace Game::View {

enum class MoveSpeed {
    Unchanged,
    Walk,
    Run,  // as fast as the unit can
    Stay, // hardly at all: it keeps its way for later
};

} // namespace Game::View
