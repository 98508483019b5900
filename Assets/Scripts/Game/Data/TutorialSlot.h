// The tutorial's scenarios that the player has finished.
#pragma once

#include "packages/persistence/Slot.h"

#include <vector>

namespace Game::Data {

class TutorialSlot final : public Korvane::Persistence::Slot {
public:
    // In the order in which they were finished. Mark the slot as dirty after adding one.
    std::vector<std::string> finishedScenarios;

    static void Describe(Engine::Description<TutorialSlot>& d);
};

} // namespace Game::Data
