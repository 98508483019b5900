// A scope makes objects and hands each of them what its constructor names. Scopes nest: what one doesn't know, its
// parent may.
//
//     Scope location(&game);
//     location.Instance(info);
//     location.EntryPoint<ScheduleController>();      // ScheduleController(const ScheduleInfo&, LocationSlot&, Clock*)
//     location.Start();
//
// A parameter X& (or std::shared_ptr<X>) is required, X* is none when nobody has one, std::vector<X*> is all there are.
// Values (a number, a text, a record) are found by their type too. Scope& is the scope that makes the object.
#pragma once

#include "engine/runtime/Class.h"

#include <concepts>
#include <functional>
#include <memory>
#include <type_traits>
#include <typeinfo>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Engine {

class Scope;

namespace Detail {

// What a scope calls by itself on the objects that it made, where they have it.
struct ScopeHooks {
    const std::type_info* type = nullptr;
    Trackable* (*trackable)(void*) = nullptr;
    void (*start)(void*) = nullptr;
    void (*startAsync)(void*, const CancellationToken&) = nullptr;
    void (*tick)(void*) = nullptr;
    void (*physicsTick)(void*) = nullptr;
    void (*dispose)(void*) = nullptr;
};

template <class T>
constexpr ScopeHooks MakeScopeHooks() {
    ScopeHooks hooks{.type = &typeid(T)};
    if constexpr (std::derived_from<T, Trackable>)
        hooks.trackable = [](void* object) -> Trackable* { return static_cast<T*>(object); };
    if constexpr (requires(T & object) { object.Start(); })
        hooks.start = [](void* object) { static_cast<T*>(object)->Start(); };
    if constexpr (requires(T & object, CancellationToken token) { object.StartAsync(token).Forget(); })
        hooks.startAsync = [](void* object, const CancellationToken& token) {
            static_cast<T*>(object)->StartAsync(token).Forget();
        };
    if constexpr (requires(T & object) { object.Tick(); })
        hooks.tick = [](void* object) { static_cast<T*>(object)->Tick(); };
    if constexpr (requires(T & object) { object.PhysicsTick(); })
        hooks.physicsTick = [](void* object) { static_cast<T*>(object)->PhysicsTick(); };
    if constexpr (requires(T & object) { object.Dispose(); })
        hooks.dispose = [](void* object) { static_cast<T*>(object)->Dispose(); };
    return hooks;
}
template <class T>
inline constexpr ScopeHooks ScopeHooksOf = MakeScopeHooks<T>();

template <class T>
inline constexpr bool IsScopeHandle = std::is_pointer_v<T>;
template <class T>
inline constexpr bool IsScopeHandle<std::shared_ptr<T>> = true;
template <class T>
inline constexpr bool IsScopeHandle<std::vector<T*>> = true;

// Stands for a parameter and turns into what that parameter asks for, but never into an Owner: a constructor's only
// argument must not pick the copy constructor.
template <class Owner>
struct ScopeArgument {
    Scope& scope;
    const std::type_info& asking;

    template <class T>
    requires(!std::is_same_v<std::remove_const_t<T>, Owner> && !IsScopeHandle<std::remove_const_t<T>>)
    operator T&() const;
    template <class T>
    operator T*() const;
    template <class T>
    operator std::shared_ptr<T>() const;
    template <class T>
    operator std::vector<T*>() const;
};

// The description of an object's run-time class, if it has one; T is the class by which the caller knows it.
template <class T>
const Class* DescriptionOf(const std::type_info& type) {
    if constexpr (Described<T>)
        if (type == typeid(T))
            return &Class::Of<T>();
    return Class::Find(type);
}

// The number of parameters of T's constructor: the longest one counts.
template <class T, size_t Count = 16>
consteval size_t CountParameters() {
    constexpr auto fits = []<size_t... I>(std::index_sequence<I...>) {
        using Argument = ScopeArgument<std::conditional_t<Count == 1, T, void>>;
        return std::is_constructible_v<T, std::enable_if_t<I + 1, Argument>...>;
    };
    if constexpr (Count == 0 || std::is_aggregate_v<T>)
        return 0;
    else if constexpr (fits(std::make_index_sequence<Count>()))
        return Count;
    else
        return CountParameters<T, Count - 1>();
}

} // namespace Detail

class Scope : public Trackable {
public:
    explicit Scope(Scope* parent = nullptr);
    ~Scope();

    // Makes an object known by its class and that class's described bases, by T and each of As. It stays the caller's.
    template <class T, class... As>
    void Instance(T& object) {
        Instance<T, As...>(std::shared_ptr<T>(std::shared_ptr<void>(), &object));
    }
    // The same; the scope keeps the object alive.
    template <class T, class... As>
    void Instance(std::shared_ptr<T> object) {
        Source& source = AddInstance(object, object.get());
        const std::type_info& type = typeid(*object);
        if constexpr (std::is_polymorphic_v<T>)
            BindClass(type, Detail::DescriptionOf<T>(type), source, dynamic_cast<void*>(object.get()));
        else
            BindClass(type, Detail::DescriptionOf<T>(type), source, object.get());
        (Bind(typeid(As), source, &Convert<T, As>), ..., Bind(typeid(T), source, &Convert<T, T>));
    }
    // Makes an object known by exactly these types.
    template <class... As, class T>
    void InstanceOnlyAs(std::shared_ptr<T> object) {
        Source& source = AddInstance(object, object.get());
        (Bind(typeid(As), source, &Convert<T, As>), ...);
    }
    // The same for types that are only known while the game runs, each with the object as that type.
    using Views = std::vector<std::pair<const std::type_info*, void*>>;
    void InstanceOnlyAs(const Views& views, std::shared_ptr<void> object);
    template <class T>
    void Value(T value) {
        InstanceOnlyAs<T>(std::make_shared<T>(std::move(value)));
    }

    // A T made when first asked for, from what this scope has; known by its described bases and each of As too.
    template <class T, class... As>
    void Single() {
        AddClass<T, As...>(false);
    }
    // A single that Start() makes and sets going by those of these methods that it has: Start(),
    // StartAsync(CancellationToken), then Tick() each frame and PhysicsTick() each physics step.
    template <class T, class... As>
    void EntryPoint() {
        entryPoints.push_back(&AddClass<T, As...>(false));
    }
    // Made anew each time, from what the asking scope has. That scope owns it until it ends.
    template <class T, class... As>
    void Transient() {
        AddClass<T, As...>(true);
    }
    // A transient made by a function.
    template <class T>
    void Factory(std::function<std::shared_ptr<T>(Scope&)> make) {
        Source& source = AddSource(true, nullptr, [make = std::move(make)](Scope& asking) {
            std::shared_ptr<T> object = make(asking);
            return Made{object, object.get()};
        });
        Bind(typeid(T), source, &Convert<T, T>);
    }
    // Start() calls it before it makes the entry points.
    void OnBuild(std::function<void(Scope&)> callback) { buildCallbacks.push_back(std::move(callback)); }

    // Runs the build callbacks, makes all entry points, then starts them. One that fails in its start is logged.
    void Start();
    // Ends the child scopes, then whatever this scope made, the last one first; calls Dispose() where there is one.
    void End();

    // Throws when neither this scope nor a parent knows a T.
    template <class T>
    T& Get() {
        if (T* const found = Find<T>())
            return *found;
        ThrowUnknown(typeid(T), nullptr);
    }
    // None when nobody knows a T.
    template <class T>
    T* Find() {
        if constexpr (std::is_same_v<std::remove_const_t<T>, Scope>)
            return this;
        else
            return static_cast<T*>(Find(typeid(T), nullptr));
    }
    // As Find; the object lives at least as long as the result, if the scope keeps it alive at all.
    template <class T>
    std::shared_ptr<T> FindShared() {
        std::shared_ptr<void> holder;
        T* const found = static_cast<T*>(Find(typeid(T), &holder));
        return {holder, found};
    }
    // Every T of the parents and of this scope, in the order in which they were made known.
    template <class T>
    std::vector<T*> All() {
        std::vector<T*> all;
        FindAll(typeid(T), [&](void* object) { all.push_back(static_cast<T*>(object)); });
        return all;
    }
    // A new T that belongs to the caller: by the transient known for it, or else by its own constructor.
    template <class T>
    std::shared_ptr<T> MakeOne() {
        Made made = MakeTransient(typeid(T));
        if constexpr (!std::is_abstract_v<T>)
            if (!made.pointer)
                made = Construct<T>(*this);
        if (!made.pointer)
            ThrowUnknown(typeid(T), nullptr);
        return {made.object, static_cast<T*>(made.pointer)};
    }

    // Fills what the object's class describes as injected.
    template <class T>
    void Inject(T& object) {
        const std::type_info& type = typeid(object);
        const Class* const description = Detail::DescriptionOf<T>(type);
        if (!description)
            return;
        if constexpr (std::is_polymorphic_v<T>)
            Inject(*description, dynamic_cast<void*>(&object));
        else
            Inject(*description, &object);
    }

private:
    template <class Owner>
    friend struct Detail::ScopeArgument;
    using Conversion = std::function<void*(void*)>;
    struct Made {
        std::shared_ptr<void> object;
        void* pointer = nullptr;
    };
    using Maker = std::function<Made(Scope&)>;
    struct Source {
        Made made;
        Maker make;
        const Detail::ScopeHooks* hooks;
        bool isTransient;
        bool isBeingMade = false;
    };
    // A type by which a source is found. Bindings of one type form a chain, the latest first.
    struct Binding {
        Source* source;
        int previous;
        Conversion convert;
        void* pointer = nullptr; // the converted object, once there is one that stays
    };
    struct Owned {
        Made made;
        const Detail::ScopeHooks* hooks;
    };

    template <class From, class To>
    static void* Convert(void* object) {
        return const_cast<std::remove_const_t<To>*>(static_cast<To*>(static_cast<From*>(object)));
    }
    template <class T>
    static Made Construct(Scope& scope) {
        constexpr size_t count = Detail::CountParameters<T>();
        static_assert(count > 0 || std::is_default_constructible_v<T>, "A scope finds no public constructor.");
        const Detail::ScopeArgument<std::conditional_t<count == 1, T, void>> argument{scope, typeid(T)};
        const auto make = [&]<size_t... I>(std::index_sequence<I...>) {
            return MakeAny<T>((void(I), argument)...);
        };
        const std::shared_ptr<T> object = make(std::make_index_sequence<count>());
        scope.Inject(*object);
        return {object, object.get()};
    }
    template <class T, class... As>
    Source& AddClass(bool isTransient) {
        Source& source = AddSource(isTransient, &Detail::ScopeHooksOf<T>, &Construct<T>);
        BindClass(typeid(T), Detail::DescriptionOf<T>(typeid(T)), source, nullptr);
        (Bind(typeid(As), source, &Convert<T, As>), ...);
        return source;
    }

    Source& AddInstance(std::shared_ptr<void> object, void* pointer);
    Source& AddSource(bool isTransient, const Detail::ScopeHooks* hooks, Maker make);
    void Bind(const std::type_info& type, Source& source, Conversion convert);
    // Binds a class and its described bases; `object` is the instance of that class, if it exists already.
    void BindClass(const std::type_info& type, const Class* description, Source& source, void* object);

    void* Find(const std::type_info& type, std::shared_ptr<void>* holder);
    void FindAll(const std::type_info& type, const std::function<void(void*)>& found);
    Made MakeTransient(const std::type_info& type);
    void* Resolve(int binding, Scope& asking, std::shared_ptr<void>* holder);
    const Made& MakeSingle(Source& source);
    void Inject(const Class& type, void* object);
    [[noreturn]] static void ThrowUnknown(const std::type_info& type, const std::type_info* asking);
    void Tick();
    void PhysicsTick();

    Scope* parent;
    std::vector<Scope*> children;
    std::vector<std::unique_ptr<Source>> sources;
    std::vector<Binding> bindings;
    std::unordered_map<const std::type_info*, int> latest; // the latest binding of each type
    std::vector<Source*> entryPoints;
    std::vector<std::function<void(Scope&)>> buildCallbacks;
    std::vector<Owned> owned; // in order of creation
    std::vector<Owned> ticks, physicsTicks;
};

namespace Detail {

template <class Owner>
template <class T>
requires(!std::is_same_v<std::remove_const_t<T>, Owner> &&
         !IsScopeHandle<std::remove_const_t<T>>) ScopeArgument<Owner>::operator T&() const {
    if (T* const found = scope.Find<std::remove_const_t<T>>())
        return *found;
    Scope::ThrowUnknown(typeid(T), &asking);
}
template <class Owner>
template <class T>
ScopeArgument<Owner>::operator T*() const {
    return scope.Find<std::remove_const_t<T>>();
}
template <class Owner>
template <class T>
ScopeArgument<Owner>::operator std::shared_ptr<T>() const {
    if (std::shared_ptr<T> found = scope.FindShared<std::remove_const_t<T>>())
        return found;
    Scope::ThrowUnknown(typeid(T), &asking);
}
template <class Owner>
template <class T>
ScopeArgument<Owner>::operator std::vector<T*>() const {
    return scope.All<std::remove_const_t<T>>();
}

} // namespace Detail

} // namespace Engine
