/*
 * Tells the engine that a build info authors its version code.
 */
#include "Game/Data/BuildInfo.h"

namespace Game::Data {

void BuildInfo::Describe(Engine::Description<BuildInfo>& d) {
    d.Bases<Asset>();
    d.Authored<&BuildInfo::versionCode>();
}

} // namespace Game::Data
