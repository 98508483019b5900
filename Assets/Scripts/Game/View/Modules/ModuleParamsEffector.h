// Lets the first module of another kind add to what its own module has: the kitchen makes the meals in the dining room
// better.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/scene/Component.h"

namespace Game::Controller {
class IParam;
class ModuleState;
} // namespace Game::Controller
namespace Game::Data {
class ScheduleInfo;
}

namespace Game::View {

class LocationView;

class ModuleParamsEffector final : public Engine::Component {
public:
    const Data::ModuleId* SourceModuleId() const { return sourceModuleId; }

    // "sourceModuleId"; "usageDurationParamId": a parameter of its own module in real seconds. When it is given, what
    // is added becomes a rate for each game hour of such a usage.
    static void Describe(Engine::Description<ModuleParamsEffector>& d);

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    void UpdateEffects();

    Data::ModuleId* sourceModuleId = nullptr;
    Data::ParamId* usageDurationParamId = nullptr;
    LocationView* locationView = nullptr;       // injected
    Data::ScheduleInfo* scheduleInfo = nullptr; // injected

    Engine::Ref<Controller::ModuleState> source, module; // none until both are known
    Controller::IParam* usageDurationParam = nullptr;
    bool isUpdating = false;
};

} // namespace Game::View
