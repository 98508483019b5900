// "decorations": proud aunts are coming, and the fountain is only wet.
#pragma once

#include "Game/UI/Tutorial/ModuleScenario.h"

namespace Game::Controller {
class DecorationsController;
}

namespace Game::UI::Tutorial {

class Decorations final : public ModuleScenario {
public:
    std::string ScenarioName() const override { return "decorations"; }

    static void Describe(Engine::Description<Decorations>& d);

protected:
    const std::string& HUDButtonPath() const override { return hudDecorationsButtonPath; }
    Engine::Task<> ExecuteAsync() override;
    void CleanUp() override;

private:
    bool HasDecorated() const;

    std::string hudDecorationsButtonPath;
    Controller::DecorationsController* decorations = nullptr; // injected
};

} // namespace Game::UI::Tutorial
