// Whether the scenes of the locations arrange their modules as the game needs them.
#pragma once

namespace Engine {
class Complaints;
}

namespace Game::View {

// Looks at the records of the scenes' objects. The rest of the content must be right.
void CheckScenes(Engine::Complaints& complaints);

} // namespace Game::View
