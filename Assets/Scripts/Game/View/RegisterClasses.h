#pragma once

namespace Game::View {

// Makes the components of locations known to files. Called before anything is loaded.
void RegisterClasses();

} // namespace Game::View
