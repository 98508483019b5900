// A spot that can be built on. It faces the player however the module behind it is turned or mirrored.
#pragma once

#include "engine/scene/Component.h"

namespace Game::View {

class ModuleVacantView final : public Engine::Component {
public:
    // "worldRotation": in degrees.
    static void Describe(Engine::Description<ModuleVacantView>& d);

protected:
    void OnCreate() override;

private:
    Engine::Vector3 worldRotation;
};

} // namespace Game::View
