#include "Game/View/Locations/LocationViewScope.h"

#include "engine/runtime/FrameLoop.h"

namespace Game::View {

using Engine::Class;
using Engine::Component;

namespace {

// By its class, its bases and its interfaces; but nobody asks for just any component.
void RegisterByTypes(Engine::Scope& scope, const std::shared_ptr<Component>& component) {
    const Class* const type = Class::Find(typeid(*component));
    if (!type)
        throw std::logic_error(Class::NameOf(typeid(*component)) + " is injectable, but not registered as a class.");
    void* const object = dynamic_cast<void*>(component.get());
    Engine::Scope::Views views{{&type->Type(), object}};
    for (const Class* const base : type->Bases())
        if (base->Type() != typeid(Component))
            views.emplace_back(&base->Type(), type->Cast(object, *base));
    scope.InstanceOnlyAs(views, std::shared_ptr<void>(std::shared_ptr<void>(), object));
}

} // namespace

void LocationViewScope::Configure(Engine::Scope& scope) {
    for (const auto& object : injectables)
        for (const auto& component : object->Components())
            if (component.get() != this)
                RegisterByTypes(scope, component);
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
    d.Authored("injectables", &LocationViewScope::injectables);
    d.Authored("subScopes", &LocationViewScope::subScopes);
    d.Authored("customAnimationMocks", &LocationViewScope::customAnimationMocks);
}

} // namespace Game::View
