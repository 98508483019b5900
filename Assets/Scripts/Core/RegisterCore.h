#pragma once

namespace Core {

// Makes the classes of this floor and of those below known to files. Called before anything is loaded.
void RegisterCore();

} // namespace Core
