#include "Game/View/VisualScripting/GetUseModule.h"

#include "Game/View/Units/UnitView.h"

namespace Korvane::FSM {

bool GetUseModule::TryUseModule(const std::vector<Game::Data::ModuleId*>& inputList, Game::View::UnitView* actor,
                                Game::View::MoveSpeed speed, bool reuseInComplete) {
    if (!actor || id >= inputList.size())
        return false;
    const size_t first = id;
    for (size_t i = 0; i < inputList.size(); i++) {
        id = (first + i) % inputList.size();
        if (actor->TryUse(inputList[id], speed, reuseInComplete))
            return true;
    }
    return false;
}

} // namespace Korvane::FSM
