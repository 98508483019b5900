#pragma once

namespace Game::UI {

// Makes the screens' components known to files. Called before anything is loaded.
void RegisterClasses();

} // namespace Game::UI
