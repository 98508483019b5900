#include "Game/UI/Statistics/StatisticsModal.h"

namespace Game::UI {

void RegisterStatistics() {
    Engine::Class::Register<StatisticsModal>();
}

} // namespace Game::UI
