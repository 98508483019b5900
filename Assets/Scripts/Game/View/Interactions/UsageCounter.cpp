#include "Game/View/Interactions/UsageCounter.h"

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/View/Modules/UsableModule.h"

namespace Game::View {

void UsageCounter::OnStart() {
    auto* const usable = Object().Get<UsableModule>();
    if (!usable)
        throw std::logic_error("A UsageCounter needs a UsableModule beside it.");
    usable->OnActionStopped.AddListener(this, &UsageCounter::Count);
}

void UsageCounter::Count() const {
    if (Controller::IParam* const count = Object().Get<ModuleView>()->State().TryGetParam(useCountParamId))
        count->Set(*count + 1);
}

void UsageCounter::Describe(Engine::Description<UsageCounter>& d) {
    d.Bases<Component>();
    d.Authored<&UsageCounter::useCountParamId>();
}

} // namespace Game::View
