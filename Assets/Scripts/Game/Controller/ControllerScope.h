// The game's own logic, above all locations. It waits until the save is loaded and the publisher's services are ready;
// nothing of the game exists before.
#pragma once

#include "engine/scene/ScopeObject.h"

namespace Game::Controller {

class ControllerScope final : public Engine::ScopeObject {
public:
    ControllerScope();

    static void Describe(Engine::Description<ControllerScope>& d);

protected:
    void OnStart() override { BuildWhenReady().Forget(); }
    void Configure(Engine::Scope& scope) override;

private:
    Engine::Task<> BuildWhenReady();

    bool waitForRemoteData = false; // whether the game begins only when all downloads are there or have failed
};

} // namespace Game::Controller
