#include "Game/Controller/Units/IntentsController.h"

#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Units/IntentsInfo.h"
#include "engine/runtime/FrameLoop.h"

namespace Game::Controller {

void IntentsController::Wish(UnitController& unit, Data::IntentId* intent) {
    const Data::IntentInfo* const info = Info().TryGet(intent);
    if (!info || Has(unit, intent))
        return;
    if (intents.empty())
        ForgetSoon().Forget();
    const IntentHandle handle{info, &unit};
    intents.push_back(handle);
    OnIntent(handle);
}

bool IntentsController::Has(const UnitController& unit, const Data::IntentId* intent) const {
    return std::ranges::any_of(
        intents, [&](const IntentHandle& each) { return each.unit == &unit && each.info->Id() == intent; });
}

std::vector<IntentHandle> IntentsController::GetIntents(const UnitController& unit) const {
    std::vector<IntentHandle> held = intents;
    std::erase_if(held, [&](const IntentHandle& each) { return each.unit != &unit; });
    return held;
}

// The first wish starts it; what is wished meanwhile is forgotten together.
Engine::Task<> IntentsController::ForgetSoon() {
    for (int step = 0; step < 3; ++step)
        co_await Engine::NextStep();
    intents.clear();
}

} // namespace Game::Controller
