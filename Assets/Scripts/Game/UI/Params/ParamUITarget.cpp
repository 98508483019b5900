#include "Game/UI/Params/ParamUITarget.h"

#include "Game/Data/Ids/Ids.h"
#include "Game/UI/Params/ParamsUITargetProvider.h"
#include "engine/canvas/Rectangle.h"

namespace Game::UI {

void ParamUITarget::OnStart() {
    targetProvider->RegisterTarget(paramId ? paramId->Name() : paramName, Object().GetOrAdd<Engine::Rectangle>());
}

void ParamUITarget::Describe(Engine::Description<ParamUITarget>& d) {
    d.Bases<Component>();
    d.Authored<&ParamUITarget::paramName, &ParamUITarget::paramId>();
    d.Injected(&ParamUITarget::targetProvider);
}

} // namespace Game::UI
