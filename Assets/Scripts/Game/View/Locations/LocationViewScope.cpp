#include "Game/View/Locations/LocationViewScope.h"

#include "engine/runtime/FrameLoop.h"

namespace Game::View {

void LocationViewScope::Configure(Engine::Scope& scope) {
    scope.Value(customAnimationMocks);
    scope.OnBuild([this](Engine::Scope&) { CreateSubscopes().Forget(); });
}

Engine::Task<> LocationViewScope::CreateSubscopes() {
    co_await Engine::NextFrame(Engine::Phase::PreUpdate);
    for (const Engine::Template& subScope : subScopes)
        subScope.Make(Object(), &Container());
}

void LocationViewScope::Describe(Engine::Description<LocationViewScope>& d) {
    d.Bases<ScopeObject>();
    d.Authored<&LocationViewScope::subScopes, &LocationViewScope::customAnimationMocks>();
}

} // namespace Game::View
