// Which build of the game this is.
#pragma once

#include "engine/runtime/Asset.h"

namespace Game::Data {

class BuildInfo final : public Engine::Asset {
public:
    std::string versionCode;

    static void Describe(Engine::Description<BuildInfo>& d);
};

} // namespace Game::Data
