// An observable value that lives among the player's preferences, under one key: switches and choices that outlive the
// saved game. Every read asks the store, so that two of them over one key agree.
#pragma once

#include "engine/runtime/DateTime.h"
#include "engine/runtime/Event.h"
#include "engine/runtime/Format.h"

#include <string>

namespace Korvane::Helpers {

template <class T>
class ReactivePlayerPref {
public:
    // Told the new value, by the object that it was set on.
    Engine::Event<T> OnChanged;

    ReactivePlayerPref(std::string key, T defaultValue) : key(std::move(key)), defaultValue(std::move(defaultValue)) {}

    // The default when the store has no such key.
    T Value() const;
    operator T() const { return Value(); }
    bool IsDefault() const { return Value() == defaultValue; }
    // For a default that comes from a file. Tells nobody.
    void SetDefault(T value) { defaultValue = std::move(value); }
    // Setting the value that is stored already does nothing.
    void Set(T value);

    // Listens to OnChanged and is called at once with the present value.
    template <class Target, class Method>
    void Watch(Target* target, Method method) {
        OnChanged.AddListener(target, method, Value());
    }
    auto NextChange() { return OnChanged.Next(); }

    // "AudioController::Sound=True"
    friend std::string ToString(const ReactivePlayerPref& preference) {
        return Engine::Format("{0}={1}", preference.key, preference.Value());
    }

private:
    std::string key;
    T defaultValue;
};

using ReactivePlayerPrefBool = ReactivePlayerPref<bool>;
using ReactivePlayerPrefInt = ReactivePlayerPref<int>;
using ReactivePlayerPrefFloat = ReactivePlayerPref<float>;
using ReactivePlayerPrefString = ReactivePlayerPref<std::string>;
// Kept to the second, without its kind.
using ReactivePlayerPrefDateTime = ReactivePlayerPref<Engine::DateTime>;
// Kept as days with seven digits.
using ReactivePlayerPrefTimeSpan = ReactivePlayerPref<Engine::TimeSpan>;

extern template class ReactivePlayerPref<bool>;
extern template class ReactivePlayerPref<int>;
extern template class ReactivePlayerPref<float>;
extern template class ReactivePlayerPref<std::string>;
extern template class ReactivePlayerPref<Engine::DateTime>;
extern template class ReactivePlayerPref<Engine::TimeSpan>;

} // namespace Korvane::Helpers
