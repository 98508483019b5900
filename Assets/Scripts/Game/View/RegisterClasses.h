#pragma once

namespace Game::View {

// Makes the classes of this floor and of those below known to files. Called before anything is loaded.
void RegisterClasses();

} // namespace Game::View
