// Tells the ParamsUITargetProvider that this object counts a parameter or a kind of money.
#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace Game::Data {
class ParamId;
}

namespace Game::UI {

class ParamsUITargetProvider;

class ParamUITarget : public Engine::Component {
public:
    static void Describe(Engine::Description<ParamUITarget>& d);

protected:
    void OnStart() override;

private:
    std::string paramName;
    Data::ParamId* paramId = nullptr; // in place of the name
    ParamsUITargetProvider* targetProvider = nullptr;
};

} // namespace Game::UI
