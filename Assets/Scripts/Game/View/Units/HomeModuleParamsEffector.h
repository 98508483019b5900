// Gives a unit what the module where it lives has: who lives in a good room feels it wherever he goes.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/scene/Component.h"

namespace Game::Controller {
class ModuleState;
}

namespace Game::View {

class HomeModuleParamsEffector final : public Engine::Component {
public:
    static void Describe(Engine::Description<HomeModuleParamsEffector>& d);

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    void UpdateEffects();

    Engine::Ref<Controller::ModuleState> home;    // none for who has no home
    std::vector<Data::ParamId*> effectedParamIds; // what the home's first container of parameters names
};

} // namespace Game::View
