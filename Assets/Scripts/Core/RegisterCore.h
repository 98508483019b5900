#pragma once

namespace Core {

// Makes the classes of this floor known to files. Called before anything is loaded.
void RegisterCore();

} // namespace Core
