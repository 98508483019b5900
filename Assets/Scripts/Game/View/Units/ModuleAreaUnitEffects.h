// Lets a unit get from the modules in whose areas it stands what they have, so much in each game hour.
#pragma once

#include "Game/View/Modules/ModuleArea.h"

namespace Game::View {

class ModuleAreaUnitEffects final : public Engine::Component, public IModuleAreaActor {
public:
    void Enter(const ModuleArea& area) override;
    void Exit(const ModuleArea& area) override;

    static void Describe(Engine::Description<ModuleAreaUnitEffects>& d);
};

} // namespace Game::View
