// Lets a unit use the first module kind of a list in which it finds room. It begins with the kind that worked last.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/View/Units/MoveSpeed.h"

#include <vector>

namespace Game::View {
class UnitView;
}

namespace Korvane::FSM {

class GetUseModule {
public:
    // Tries each kind at most once. After a shorter list than before it finds nothing, until a longer one comes.
    bool TryUseModule(const std::vector<Game::Data::ModuleId*>& inputList, Game::View::UnitView* actor,
                      Game::View::MoveSpeed speed, bool reuseInComplete);

private:
    size_t id = 0; // of the kind to begin with
};

} // namespace Korvane::FSM
