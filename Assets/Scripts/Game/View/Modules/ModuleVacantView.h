// A spot that can be built on. It faces the player however the module behind it is turned or mirrored, and may say what
// can be built there.
#pragma once

#include "engine/scene/References.h"

namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::View {

class ModuleVacantView final : public Engine::Component {
public:
    // "worldRotation": in degrees; "moduleNameLabel": a text for the module's name, may be left out.
    static void Describe(Engine::Description<ModuleVacantView>& d);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    Engine::Vector3 worldRotation;
    Engine::Ref<Korvane::Localization::LocalizeText> moduleNameLabel;
};

} // namespace Game::View
