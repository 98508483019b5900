#pragma once

namespace Engine {

// Makes the components and keys of this floor known to files. Called before anything is loaded.
void RegisterScene();

} // namespace Engine
