#include "Game/Data/TutorialSlot.h"

namespace Game::Data {

void TutorialSlot::Describe(Engine::Description<TutorialSlot>& d) {
    d.Bases<Slot>();
    d.Saved("FinishedScenarios", &TutorialSlot::finishedScenarios);
}

} // namespace Game::Data
