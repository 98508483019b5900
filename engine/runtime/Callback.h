// A method of some object as a value: kept, compared, called. Once the object's lifetime has ended it does nothing.
#pragma once

#include "engine/runtime/Lifetime.h"

#include <cstddef>
#include <cstring>
#include <functional>
#include <type_traits>

namespace Engine {

// What callbacks of all signatures have in common. Arguments and result travel as pointers.
class CallbackBase {
public:
    bool IsAlive() const { return invoke && !lifetime.IsCancelled(); }
    bool IsOf(const Trackable* target) const { return invoke && lifetime == target->Lifetime(); }
    void Invoke(void* const* arguments, void* result = nullptr) const { invoke(*this, arguments, result); }
    void Clear() { invoke = nullptr; }
    bool operator==(const CallbackBase& other) const {
        return invoke == other.invoke && lifetime == other.lifetime && boxed == other.boxed &&
               std::memcmp(bytes, other.bytes, sizeof bytes) == 0;
    }

    // The callable that was given, inside an Invoker that knows its type.
    template <class F>
    const F& Function() const {
        if constexpr (FitsInside<F>)
            return *std::launder(reinterpret_cast<const F*>(bytes));
        else
            return *static_cast<const F*>(boxed.get());
    }

    // Whether two callables of that class are equal when they have captured the same.
    template <class F>
    static constexpr bool CanBeWrittenAgain = std::is_empty_v<F> ||
                                              (std::has_unique_object_representations_v<F> && sizeof(F) <= 24);

protected:
    static CancellationToken LifetimeOf(const Trackable* target);

    using Invoker = void (*)(const CallbackBase&, void* const* arguments, void* result);

    template <class F>
    static constexpr bool FitsInside = std::is_trivially_copyable_v<F> && sizeof(F) <= 24;

    template <class F>
    void Keep(const F& function) {
        if constexpr (std::is_empty_v<F>)
            return;
        else if constexpr (FitsInside<F>)
            new (bytes) F(function);
        else
            boxed = std::make_shared<F>(function);
    }

    CancellationToken lifetime;
    Invoker invoke = nullptr;
    alignas(8) std::byte bytes[24]{};
    std::shared_ptr<void> boxed;
};

template <class Signature>
class Callback;

// {target, &T::Method} or {target, lambda}. Equal when target and method are the same; a lambda equals its copies.
// A callable without parameters fits every signature.
template <class R, class... A>
class Callback<R(A...)> : public CallbackBase {
public:
    Callback() = default;
    template <class T, class F>
    Callback(T* target, F lambda) : Callback(LifetimeOf(target)) {
        Set(lambda);
    }
    template <class T, class C, class F>
    Callback(T* target, F C::*method) : Callback(LifetimeOf(target)) {
        // Kept as the class that has the method, so that a listener added by a derived class equals its base's own.
        Set(Method<std::conditional_t<std::is_const_v<T>, const C, C>, F C::*>{target, method});
    }

    explicit operator bool() const { return IsAlive(); }
    R operator()(A... arguments) const {
        void* const pointers[] = {Pointer(arguments)..., nullptr};
        if constexpr (std::is_void_v<R>) {
            if (IsAlive())
                Invoke(pointers);
        } else {
            R result{};
            if (IsAlive())
                Invoke(pointers, &result);
            return result;
        }
    }

private:
    explicit Callback(CancellationToken life) { lifetime = std::move(life); }

    template <class T, class M>
    struct Method {
        T* target;
        M method;
        template <class... Given>
        auto operator()(Given&&... given) const -> decltype((target->*method)(std::forward<Given>(given)...)) {
            return (target->*method)(std::forward<Given>(given)...);
        }
    };

    template <class T>
    static void* Pointer(T& value) {
        return const_cast<void*>(static_cast<const void*>(&value));
    }

    template <class F>
    void Set(const F& function) {
        static_assert(std::invocable<const F&, const A&...> || std::invocable<const F&>,
                      "The listener's parameters don't fit what it listens to.");
        Keep(function);
        invoke = [](const CallbackBase& self, void* const* arguments, void* result) {
            const F& callable = self.Function<F>();
            Call(callable, arguments, static_cast<std::conditional_t<std::is_void_v<R>, void, R>*>(result),
                 std::index_sequence_for<A...>());
        };
    }

    template <class F, size_t... I>
    static void Call(const F& function, [[maybe_unused]] void* const* arguments, [[maybe_unused]] auto* result,
                     std::index_sequence<I...>) {
        const auto call = [&]() -> decltype(auto) {
            if constexpr (std::invocable<const F&, const A&...>)
                return std::invoke(function,
                                   static_cast<const A&>(*static_cast<std::remove_reference_t<A>*>(arguments[I]))...);
            else
                return std::invoke(function);
        };
        if constexpr (std::is_void_v<R>)
            call();
        else
            *result = call();
    }
};

} // namespace Engine
