/*
 * Keeps sources, which hold an object or know how to make it, and bindings, which lead from a type
 * to a source. Find() climbs from the asking scope to its parents, and Resolve() makes what isn't
 * there yet; whatever gets made for a scope to keep is noted in its owned list. Start() makes the
 * entry points and hooks them to the frame loop. End() walks the owned list backwards, so that an
 * object goes before those it was built from.
 */
#include "engine/runtime/Scope.h"

#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Log.h"

#include <stdexcept>

namespace Engine {

namespace {

// Keeps one failing object from stopping the others: the failure is logged under the object's
// class. Only what derives from std::exception is caught.
template <class F>
void CallIsolated(const Detail::ScopeHooks& hooks, F call) {
    try {
        call();
    } catch (const std::exception& failure) {
        Log::Exception(failure, Class::NameOf(*hooks.type));
    }
}

} // namespace

Scope::Scope(Scope* parentScope) : parent(parentScope) {
    if (parent)
        parent->children.push_back(this);
}

// A parent that ended first has set `parent` to null, so its list isn't touched then.
Scope::~Scope() {
    End();
    if (parent)
        std::erase(parent->children, this);
}

// Each source has its own allocation, because bindings and entry points keep its address while the
// list grows.
auto Scope::AddSource(bool isTransient, const Detail::ScopeHooks* hooks, Maker make) -> Source& {
    sources.push_back(std::make_unique<Source>(Source{{}, std::move(make), hooks, isTransient}));
    return *sources.back();
}

// An instance has neither hooks nor a maker: the scope never starts, ticks or disposes it, and it
// doesn't enter the owned list.
auto Scope::AddInstance(std::shared_ptr<void> object, void* pointer) -> Source& {
    if (!pointer)
        throw std::invalid_argument("A scope was given an instance that is none.");
    Source& source = AddSource(false, nullptr, nullptr);
    source.made = {std::move(object), pointer};
    return source;
}

void Scope::InstanceOnlyAs(const Views& views, std::shared_ptr<void> object) {
    void* const pointer = object.get();
    Source& source = AddInstance(std::move(object), pointer);
    // The view is already the object as that type, so the conversion ignores the pointer it is
    // given.
    for (const auto& [type, view] : views)
        Bind(*type, source, [view = view](void*) { return view; });
}

// Puts a binding at the head of its type's chain. With bindings 2 and 5 of one type, `latest`
// holds 5, whose previous is 2, whose previous is -1. Binding the same source twice in a row is
// skipped, or FindAll() would list its object twice.
void Scope::Bind(const std::type_info& type, Source& source, Conversion convert) {
    const auto [place, isNew] = latest.try_emplace(&type, -1);
    if (!isNew && bindings[place->second].source == &source)
        return;
    // An instance can be converted at once; anything else waits for Resolve().
    void* const pointer = source.made.pointer ? convert(source.made.pointer) : nullptr;
    bindings.push_back({&source, place->second, std::move(convert), pointer});
    place->second = int(bindings.size()) - 1;
}

void* Scope::Find(const std::type_info& type, std::shared_ptr<void>* holder) {
    for (Scope* scope = this; scope; scope = scope->parent) {
        const auto place = scope->latest.find(&type);
        if (place == scope->latest.end())
            continue;
        const Binding& binding = scope->bindings[place->second];
        if (binding.pointer && !holder)
            return binding.pointer;
        // The asking scope goes along, because a transient is made from what that scope has and
        // belongs to it, even when a parent knows the type. A caller that wants a holder comes
        // here too, since the binding keeps only the bare pointer.
        return scope->Resolve(place->second, *this, holder);
    }
    return nullptr;
}

void Scope::FindAll(const std::type_info& type, const std::function<void(void*)>& found) {
    // Gathered from the latest to the first and from the child upwards, then walked backwards:
    // parents come first, each in order of registration. Making an object may add bindings, which
    // indices survive and references wouldn't.
    std::vector<std::pair<Scope*, int>> all;
    for (Scope* scope = this; scope; scope = scope->parent)
        if (const auto place = scope->latest.find(&type); place != scope->latest.end())
            for (int i = place->second; i >= 0; i = scope->bindings[i].previous)
                all.emplace_back(scope, i);
    for (auto i = all.rbegin(); i != all.rend(); ++i)
        found(i->first->Resolve(i->second, *this, nullptr));
}

void* Scope::Resolve(int index, Scope& asking, std::shared_ptr<void>* holder) {
    Source& source = *bindings[index].source;
    if (source.isTransient) {
        const Made made = source.make(asking);
        asking.owned.push_back({made, source.hooks});
        if (holder)
            *holder = made.object;
        // Looked up anew by index, since a constructor that takes the scope may have added
        // bindings and moved the list. A transient's pointer is never stored in the binding: the
        // next request must make another.
        return bindings[index].convert(made.pointer);
    }
    const Made& made = MakeSingle(source);
    if (holder)
        *holder = made.object;
    Binding& binding = bindings[index];
    return binding.pointer ? binding.pointer : binding.pointer = binding.convert(made.pointer);
}

// Makes the object on the first request, from the scope that registered it and not from the one
// that asks. If A needs B and B needs A, the second request for A finds isBeingMade set and throws
// instead of recursing without end.
auto Scope::MakeSingle(Source& source) -> const Made& {
    if (source.made.pointer)
        return source.made;
    if (source.isBeingMade)
        throw std::logic_error(Class::NameOf(*source.hooks->type) + " needs itself, directly or through others.");
    source.isBeingMade = true;
    try {
        source.made = source.make(*this);
    } catch (...) {
        // Cleared so that a later request may try again, rather than be told of a circle that
        // isn't there.
        source.isBeingMade = false;
        throw;
    }
    source.isBeingMade = false;
    // Added only after the constructor is done, so whatever it asked for stands earlier in the
    // list and outlives it in End().
    owned.push_back({source.made, source.hooks});
    return source.made;
}

// The nearest scope that knows the type decides. If it has no transient there, the result is empty
// and MakeOne() falls back on the constructor. The object isn't added to any owned list, as it
// belongs to the caller.
auto Scope::MakeTransient(const std::type_info& type) -> Made {
    for (Scope* scope = this; scope; scope = scope->parent)
        if (const auto place = scope->latest.find(&type); place != scope->latest.end()) {
            const Binding& binding = scope->bindings[place->second];
            if (!binding.source->isTransient)
                return {};
            const Made made = binding.source->make(*this);
            return {made.object, scope->bindings[place->second].convert(made.pointer)};
        }
    return {};
}

// For an existing object the casts are done here, from the whole object that the caller passes:
// the pointer in the source may point to a base within it. For one still to be made, the cast
// waits until the maker has run.
void Scope::BindClass(const std::type_info& type, const Class* description, Source& source, void* object) {
    const auto bind = [&](const std::type_info& base) {
        if (object)
            Bind(base, source,
                 [pointer = description ? description->Cast(object, base) : object](void*) { return pointer; });
        else
            Bind(base, source,
                 [description, &base](void* made) { return description ? description->Cast(made, base) : made; });
    };
    if (description)
        for (const Class* const base : description->Bases())
            bind(base->Type());
    bind(type);
}

void Scope::Inject(const Class& type, void* object) {
    // The scope isn't bound in itself, so a wish for a Scope is answered here.
    type.Inject(
        object, [this](const std::type_info& wanted) { return wanted == typeid(Scope) ? this : Find(wanted, nullptr); },
        [this](const std::type_info& wanted, const auto& found) { FindAll(wanted, found); });
}

void Scope::ThrowUnknown(const std::type_info& type, const std::type_info* asking) {
    throw std::logic_error((asking ? Class::NameOf(*asking) + " needs a " : "Asked for a ") + Class::NameOf(type) +
                           ", which neither the scope nor its parents know.");
}

void Scope::Start() {
    // These come first so that the entry points can already use what the callbacks register.
    for (size_t i = 0; i < buildCallbacks.size(); i++)
        buildCallbacks[i](*this);
    std::vector<Owned> made;
    // All are made before the first is started, so each Start() can count on the others. A
    // constructor that throws leaves this method with none of them started. The copies also keep
    // the objects alive if one ends the scope meanwhile.
    for (Source* const source : entryPoints)
        made.push_back({MakeSingle(*source), source->hooks});

    // Any of them may end the scope.
    const CancellationToken lifetime = Lifetime();
    const auto startEach = [&](auto start) {
        for (const Owned& entry : made)
            if (!lifetime.IsCancelled())
                CallIsolated(*entry.hooks, [&] { start(*entry.hooks, entry.made.pointer); });
    };
    // Every Start() runs before the first StartAsync().
    startEach([](const Detail::ScopeHooks& hooks, void* object) {
        if (hooks.start)
            hooks.start(object);
    });
    startEach([&](const Detail::ScopeHooks& hooks, void* object) {
        if (hooks.startAsync)
            hooks.startAsync(object, lifetime);
    });
    if (lifetime.IsCancelled())
        return;

    // One whose start failed is still ticked, as its failure was only logged.
    for (const Owned& entry : made) {
        if (entry.hooks->tick)
            ticks.push_back(entry);
        if (entry.hooks->physicsTick)
            physicsTicks.push_back(entry);
    }
    FrameLoop& loop = FrameLoop::Current();
    if (!ticks.empty())
        loop.On(Phase::Update).AddListener(this, &Scope::Tick);
    if (!physicsTicks.empty())
        loop.On(Phase::Physics).AddListener(this, &Scope::PhysicsTick);
}

// A tick may end the scope, which empties the list.
void Scope::Tick() {
    for (size_t i = 0; i < ticks.size(); i++)
        CallIsolated(*ticks[i].hooks, [&] { ticks[i].hooks->tick(ticks[i].made.pointer); });
}

void Scope::PhysicsTick() {
    for (size_t i = 0; i < physicsTicks.size(); i++)
        CallIsolated(*physicsTicks[i].hooks, [&] { physicsTicks[i].hooks->physicsTick(physicsTicks[i].made.pointer); });
}

void Scope::End() {
    // The children go first, since their objects may use those of this scope. Each is cut loose
    // before it ends, so its destructor won't look for this scope later.
    while (!children.empty()) {
        Scope* const child = children.back();
        children.pop_back();
        child->parent = nullptr;
        child->End();
    }
    EndLifetime();
    ticks.clear();
    physicsTicks.clear();
    // Those that are still to go may yet be asked for.
    for (size_t i = owned.size(); i-- > 0;)
        if (const Owned last = owned[i]; last.hooks && last.hooks->dispose)
            CallIsolated(*last.hooks, [&] { last.hooks->dispose(last.made.pointer); });

    // From here on this scope finds nothing of its own any more; Dispose() above could still ask
    // it for objects.
    latest.clear();
    bindings.clear();
    // Lets go of the second hold on each single, so that the loop below decides when it is
    // destroyed. Instances have no maker and keep theirs until the sources are cleared, after
    // everything made here.
    for (const std::unique_ptr<Source>& source : sources)
        if (source->make)
            source->made = {};
    while (!owned.empty()) {
        // Taken off the list before it is destroyed at the end of the round. Its lifetime is ended
        // explicitly, because somebody else may still share the object and keep it alive.
        const Owned last = std::move(owned.back());
        owned.pop_back();
        if (last.hooks && last.hooks->trackable)
            last.hooks->trackable(last.made.pointer)->EndLifetime();
    }
    sources.clear();
}

} // namespace Engine
