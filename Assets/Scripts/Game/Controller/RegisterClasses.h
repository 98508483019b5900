// Makes the classes of this floor and of those below known to files. Call it once for each program.
#pragma once

namespace Game::Controller {

void RegisterClasses();

} // namespace Game::Controller
