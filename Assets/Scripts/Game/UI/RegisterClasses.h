#pragma once

namespace Game::UI {

// Makes the classes of this floor and of those below known to files. Called before anything is loaded.
void RegisterClasses();

} // namespace Game::UI
