/*
 * Gives a part of the object tree its own container for injection. Prepare picks the parent scope,
 * registers the components of the listed injectables, lets Configure add more and injects into
 * what stands below; StartContainer comes after it, and OnDestroy ends the container. The lists in
 * Known are shared between scopes and help decide which parent a new one gets.
 */
#include "engine/scene/ScopeObject.h"

#include "engine/runtime/Program.h"
#include "engine/scene/Scene.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>

namespace Engine {
namespace {

struct KnownScopes {
    std::vector<Ref<ScopeObject>> built;
    std::vector<Ref<ScopeObject>> parentsForNew;
};

KnownScopes& Known() {
    return Program::Part<KnownScopes>();
}

} // namespace

ScopeObject::ParentForNew::ParentForNew(ScopeObject& scope) : scope(&scope) {
    Known().parentsForNew.push_back(&scope);
}

ScopeObject::ParentForNew::~ParentForNew() {
    auto& all = Known().parentsForNew;
    // Takes the newest entry: in A, B, A the last A goes and the first stays. There may be none
    // left, as FindParent drops entries whose scope is gone.
    const auto last = std::ranges::find(all | std::views::reverse, scope);
    if (last != all.rend())
        all.erase(std::next(last).base());
}

Scope& ScopeObject::Container() const {
    if (!container)
        throw std::logic_error(Class::NameOf(typeid(*this)) + " isn't built yet.");
    return *container;
}

void ScopeObject::Build() {
    Prepare(nullptr);
    StartContainer();
}

void ScopeObject::Prepare(Scope* outer) {
    if (container)
        throw std::logic_error(Class::NameOf(typeid(*this)) + " is built already.");
    container = Make<Scope>(FindParent(outer));
    for (const auto& object : injectables)
        for (const auto& component : object->Components())
            if (component.get() != this)
                RegisterByTypes(component);
    Configure(*container);
    // Listed after FindParent has run, so a scope can't pick itself as the parent.
    Known().built.push_back(this);
    Scenes::InjectBelow(Object(), *container);
}

// Nobody asks for just any component.
void ScopeObject::RegisterByTypes(const std::shared_ptr<Component>& component) {
    const Class* const type = Class::Find(typeid(*component));
    if (!type)
        throw std::logic_error(Class::NameOf(typeid(*component)) + " is injectable, but not registered as a class.");
    void* const object = dynamic_cast<void*>(component.get());
    Scope::Views views{{&type->Type(), object}};
    // A class with the bases Component and Openable is registered as itself and as Openable.
    for (const Class* const base : type->Bases())
        if (base->Type() != typeid(Component))
            views.emplace_back(&base->Type(), type->Cast(object, *base));
    // This pointer owns nothing; the scene object keeps the component alive.
    container->InstanceOnlyAs(views, std::shared_ptr<void>(std::shared_ptr<void>(), object));
}

void ScopeObject::StartContainer() {
    // The flag is set before Start runs, so a call from within Start does nothing.
    if (!std::exchange(isContainerStarted, true))
        container->Start();
}

Scope& ScopeObject::Above() const {
    if (Scope* const above = FindParent(nullptr))
        return *above;
    throw std::logic_error(Class::NameOf(typeid(*this)) + " has no scope above it.");
}

Scope* ScopeObject::FindParent(Scope* outer) const {
    KnownScopes& known = Known();
    // References to gone scopes must leave first, since typeid below reads through them.
    std::erase(known.built, nullptr);
    if (!parentScope.empty()) {
        for (const auto& scope : known.built | std::views::reverse)
            if (Class::ShortNameOf(typeid(*scope)) == parentScope)
                return scope->container.get();
        throw std::logic_error(Class::NameOf(typeid(*this)) + " needs the scope " + parentScope +
                               ", which isn't there.");
    }
    std::erase(known.parentsForNew, nullptr);
    // The name in parentScope comes first, then the newest ParentForNew, then outer, then the
    // tree.
    if (!known.parentsForNew.empty())
        return &known.parentsForNew.back()->Container();
    if (outer)
        return outer;
    // Starts at the parent, as a search from its own object could find this very scope.
    return Scenes::ScopeOf(Object().Parent());
}

void ScopeObject::OnDestroy() {
    if (container)
        container->End();
}

void ScopeObject::Describe(Description<ScopeObject>& d) {
    d.Bases<Component>();
    d.Authored<&ScopeObject::injectables, &ScopeObject::isBuiltByHand, &ScopeObject::parentScope>();
}

} // namespace Engine
