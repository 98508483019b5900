#include "Game/Controller/Tutorial/TutorialController.h"

#include "Game/Data/TutorialSlot.h"

#include <algorithm>

namespace Game::Controller {

bool TutorialController::IsFinished(const std::string& scenarioName) const {
    return std::ranges::count(slot.finishedScenarios, scenarioName) > 0;
}

std::shared_ptr<const ScenarioHandle> TutorialController::TryStart(const std::string& scenarioName) {
    if (IsFinished(scenarioName))
        return nullptr;
    return activeScenarios.emplace_back(std::make_shared<ScenarioHandle>(scenarioName));
}

void TutorialController::Finish(const std::shared_ptr<const ScenarioHandle>& scenario, int skips) {
    std::erase(activeScenarios, scenario);
    if (IsFinished(scenario->Name()))
        return;
    Save(scenario->Name());
    OnFinished(scenario->Name(), skips);
}

void TutorialController::Finish(const std::vector<std::string>& scenarioNames) {
    for (const std::string& name : scenarioNames)
        if (!IsFinished(name))
            Save(name);
    for (const std::string& name : scenarioNames)
        if (std::erase_if(activeScenarios, [&](const auto& each) { return each->Name() == name; }))
            OnFinished(name, 0);
}

void TutorialController::Save(const std::string& scenarioName) {
    slot.finishedScenarios.push_back(scenarioName);
    slot.SetDirty();
}

} // namespace Game::Controller
