// What units are up to this moment: somebody complains, somebody collapses. The logic wishes it, the unit's behaviour
// in the scene takes it up at once or not at all; a moment later it is forgotten.
#pragma once

#include "Core/Controller.h"
#include "engine/runtime/Event.h"

namespace Game::Data {
class IntentId;
class IntentInfo;
class IntentsInfo;
} // namespace Game::Data

namespace Game::Controller {

class UnitController;

struct IntentHandle {
    const Data::IntentInfo* info;
    Engine::Ref<UnitController> unit;
};

class IntentsController : public Core::Controller<Data::IntentsInfo> {
public:
    explicit IntentsController(Data::IntentsInfo& info) : Controller(info) {}

    // Does nothing when the unit has the intent already, or when nobody described it.
    void Wish(UnitController& unit, Data::IntentId* intent);
    bool Has(const UnitController& unit, const Data::IntentId* intent) const;
    std::vector<IntentHandle> GetIntents(const UnitController& unit) const;
    Engine::Event<IntentHandle> OnIntent;

private:
    Engine::Task<> ForgetSoon();

    std::vector<IntentHandle> intents;
};

} // namespace Game::Controller
