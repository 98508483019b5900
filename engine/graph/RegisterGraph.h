#pragma once

namespace Engine {

// Makes the classes of this floor known to files. Called before anything is loaded.
void RegisterGraph();

} // namespace Engine
