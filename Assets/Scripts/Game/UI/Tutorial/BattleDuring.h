// "battle_during": a frame around the picture as long as pillows fly.
#pragma once

#include "Game/UI/Tutorial/Scenario.h"
#include "engine/scene/Template.h"

namespace Game::Controller {
class IBattleController;
} // namespace Game::Controller

namespace Game::UI::Tutorial {

class BattleDuring final : public Scenario {
public:
    std::string ScenarioName() const override { return "battle_during"; }
    bool IsFinishable() const override { return false; }

    static void Describe(Engine::Description<BattleDuring>& d);

protected:
    void Prepare() override {}
    Engine::Task<> WaitForStartAsync() override;
    bool NeedsTurn() const override { return false; }
    Engine::Task<> ExecuteAsync() override;
    void CleanUp() override;

private:
    Engine::Template battleFramePrefab;
    // Injected.
    Engine::Scope* container = nullptr;

    Engine::Ref<Controller::IBattleController> battle;
    Engine::Ref<Engine::SceneObject> battleFrame;
};

} // namespace Game::UI::Tutorial
