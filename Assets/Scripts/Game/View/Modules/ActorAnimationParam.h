// Keeps a parameter of the module as long as the longest movement of those who are doing something with it.
#pragma once

#include "Game/Controller/Params/IParamIdsContainer.h"
#include "engine/scene/Component.h"

namespace Game::Controller {
class IParam;
}
namespace Game::Data {
class ScheduleInfo;
}

namespace Game::View {

class IAction;
class IInteractable;

class ActorAnimationParam final : public Engine::Component, public Controller::IParamIdsContainer {
public:
    std::vector<Data::ParamId*> ParamIds() const override { return {animationParam}; }

    // "animationParam": gets seconds of the game.
    static void Describe(Engine::Description<ActorAnimationParam>& d);

protected:
    void OnStart() override;

private:
    void ListenAction(IAction* action);
    void UpdateDuration();

    Data::ParamId* animationParam = nullptr;
    Data::ScheduleInfo* scheduleInfo = nullptr; // injected

    IInteractable* interactable = nullptr;
    Controller::IParam* param = nullptr;
};

} // namespace Game::View
