// How long a construction still takes, as windows and building sites write it.
#pragma once

#include <string>

namespace Game::View {
class ConstructableModule;
}

namespace Game::UI {

// "04:59", "1:23:59:59". So many seconds of work are left; several builders are quicker than one. There may be no site.
std::string FormatConstructionTime(float durationRemain, const View::ConstructableModule* site);

} // namespace Game::UI
