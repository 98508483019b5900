// A value that tells its listeners when it changes. All of the game's state that somebody else watches is held in
// these.
#pragma once

#include "engine/runtime/Event.h"
#include "engine/runtime/Format.h"

#include <typeinfo>

namespace Engine {
class Copier;
class Json;
class Loader;
class Saver;
template <class T>
struct TypeOf;
} // namespace Engine

namespace Korvane::Helpers {

// The read side of an observable value, whoever computes it. Derive from it and write `value`.
template <class T>
class IReadOnlyReactive {
public:
    // Told the new value after it is stored.
    Engine::Event<T> OnChanged;

    const T& Value() const { return value; }
    operator const T&() const { return value; }

    // Listens to OnChanged and is called at once with the present value.
    template <class Target, class Method>
    void Watch(Target* target, Method method) {
        OnChanged.AddListener(target, method, value);
    }
    // co_await level.NextChange() gives the next new value.
    auto NextChange() { return OnChanged.Next(); }

protected:
    IReadOnlyReactive() = default;
    explicit IReadOnlyReactive(T value) : value(std::move(value)) {}
    ~IReadOnlyReactive() = default;

    T value{};
};

template <class T>
class ReactiveValue : public IReadOnlyReactive<T> {
public:
    // What is stored in place of a value that somebody sets.
    using Preprocessor = std::function<T(const T&)>;

    // Told the old and the new value before the new one is stored.
    Engine::Event<T, T> OnChange;

    ReactiveValue() = default;
    ReactiveValue(T value) : IReadOnlyReactive<T>(std::move(value)) {}
    explicit ReactiveValue(Preprocessor preprocessor) : preprocessor(std::move(preprocessor)) {}

    // Setting the value that is held already does nothing; not-a-number equals itself here.
    void Set(T next) {
        if (IsHeld(next))
            return;
        OnChange(this->value, next);
        this->value = preprocessor ? preprocessor(next) : std::move(next);
        this->OnChanged(this->value);
    }
    // Nobody is told: for values that come back from a file.
    void Restore(T saved) { this->value = std::move(saved); }

private:
    bool IsHeld(const T& next) const {
        if constexpr (std::is_floating_point_v<T>)
            if (this->value != this->value && next != next)
                return true;
        return this->value == next;
    }

    Preprocessor preprocessor;
};

extern template class ReactiveValue<bool>;
extern template class ReactiveValue<int>;
extern template class ReactiveValue<float>;
extern template class ReactiveValue<double>;
extern template class ReactiveValue<std::string>;

namespace Detail {
std::string NameOf(const std::type_info& kind);
} // namespace Detail

// The text form of what it holds: "null" when that is none, and the full name of a kind without words.
template <class T>
std::string ToString(const ReactiveValue<T>& reactive) {
    const auto write = [](const auto& held) {
        if constexpr (std::constructible_from<Engine::FormatArgument, decltype(held)>)
            return Engine::FormatArgument(held).ToString();
        else
            return Detail::NameOf(typeid(held));
    };
    const T& value = reactive.Value();
    if constexpr (requires { *value; })
        return value ? write(*value) : "null";
    else
        return write(value);
}

// Whoever walks the fields of a described object finds the observable ones by asking for their event.
template <class T>
void* AsEvent(T& reactive, const std::type_info& type) {
    return type == typeid(Engine::EventBase) ? static_cast<Engine::EventBase*>(&reactive.OnChanged) : nullptr;
}

} // namespace Korvane::Helpers

namespace Engine {

// In files stands just the value. Loading tells nobody.
template <class T>
struct TypeOf<Korvane::Helpers::ReactiveValue<T>> {
    using Reactive = Korvane::Helpers::ReactiveValue<T>;

    static auto Save(const Reactive& reactive, Saver& saver) { return TypeOf<T>::Save(reactive.Value(), saver); }
    static void Load(Reactive& reactive, const Json& json, Loader& loader) {
        T saved{};
        LoadValue(saved, json, loader);
        reactive.Restore(std::move(saved));
    }
    static void Copy(const Reactive& from, Reactive& to, Copier& copier) {
        T copy{};
        CopyValue(from.Value(), copy, copier);
        to.Restore(std::move(copy));
    }
    static bool IsDefault(const Reactive& reactive) { return TypeOf<T>::IsDefault(reactive.Value()); }
    static void* As(Reactive& reactive, const std::type_info& type) { return AsEvent(reactive, type); }
};

} // namespace Engine
