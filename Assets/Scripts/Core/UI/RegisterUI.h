#pragma once

namespace Core {

// Windows, controls and sounds, with what files may bind to their events.
void RegisterUI();

} // namespace Core
