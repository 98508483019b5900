// Makes this library's classes known to files. Call it once for each program.
#pragma once

namespace Game::Controller {

void RegisterClasses();

} // namespace Game::Controller
