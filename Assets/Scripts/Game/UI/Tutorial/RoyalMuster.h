// "royalMuster": the king is looking for the well rested.
#pragma once

#include "Game/UI/Tutorial/ModuleScenario.h"

namespace Game::Controller {
class RoyalMusterController;
}

namespace Game::UI::Tutorial {

class RoyalMuster final : public ModuleScenario {
public:
    std::string ScenarioName() const override { return "royalMuster"; }

    static void Describe(Engine::Description<RoyalMuster>& d);

protected:
    const std::string& HUDButtonPath() const override { return hudMusterButtonPath; }
    Engine::Task<> ExecuteAsync() override;

private:
    std::string hudMusterButtonPath;
    Controller::RoyalMusterController* royalMuster = nullptr; // injected
};

} // namespace Game::UI::Tutorial
