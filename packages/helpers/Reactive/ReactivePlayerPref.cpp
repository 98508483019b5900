/*
 * Keeps single observable values in the player's preferences. Value asks the store through the Get
 * overload of its kind, and Set sends the new value through the matching ToStore, so each pair
 * must agree on the stored form. Because the template bodies stand here, a further kind needs its
 * own pair and an instantiation at the end.
 */
#include "packages/helpers/Reactive/ReactivePlayerPref.h"

#include "engine/device/Preferences.h"
#include "engine/runtime/Program.h"

#include <cmath>

namespace Korvane::Helpers {

namespace {

using Engine::DateTime;
using Engine::Preferences;
using Engine::TimeSpan;

// How each kind of value stands in the store.
bool Get(const Preferences& store, const std::string& key, bool fallback) {
    return store.Int(key, fallback) != 0;
}
int Get(const Preferences& store, const std::string& key, int fallback) {
    return store.Int(key, fallback);
}
float Get(const Preferences& store, const std::string& key, float fallback) {
    return store.Float(key, fallback);
}
std::string Get(const Preferences& store, const std::string& key, const std::string& fallback) {
    return store.Text(key, fallback);
}
DateTime Get(const Preferences& store, const std::string& key, DateTime fallback) {
    // A text that doesn't parse as a date gives the fallback.
    return DateTime::Parse(store.Text(key)).value_or(fallback);
}
TimeSpan Get(const Preferences& store, const std::string& key, TimeSpan fallback) {
    // The store holds a number of days: 12 hours stand as 0.5.
    return TimeSpan::FromDays(store.Float(key, float(fallback.TotalDays())));
}

int ToStore(bool value) {
    return value;
}
int ToStore(int value) {
    return value;
}
float ToStore(float value) {
    return value;
}
const std::string& ToStore(const std::string& value) {
    return value;
}
std::string ToStore(DateTime value) {
    return value.ToString();
}
float ToStore(TimeSpan value) {
    return float(value.TotalDays());
}

} // namespace

template <class T>
T ReactivePlayerPref<T>::Value() const {
    return Get(Engine::Program::Part<Preferences>(), key, defaultValue);
}

template <class T>
void ReactivePlayerPref<T>::Set(T value) {
    const T stored = Value();
    // Not-a-number differs from itself, so the second test keeps it from being stored and
    // announced again. A missing key reads as the default, so setting the default then writes
    // nothing.
    if (stored == value || (stored != stored && value != value))
        return;
    Engine::Program::Part<Preferences>().Set(key, ToStore(value));
    OnChanged(value);
}

template class ReactivePlayerPref<bool>;
template class ReactivePlayerPref<int>;
template class ReactivePlayerPref<float>;
template class ReactivePlayerPref<std::string>;
template class ReactivePlayerPref<DateTime>;
template class ReactivePlayerPref<TimeSpan>;

} // namespace Korvane::Helpers
