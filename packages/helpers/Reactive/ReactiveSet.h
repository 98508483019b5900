// A set that tells when something joined or left it. Its values keep the order in which they came.
#pragma once

#include "engine/runtime/OrderedMap.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Korvane::Helpers {

template <class T>
class ReactiveSet {
public:
    Engine::Event<ReactiveSet&> OnChanged;

    const Engine::OrderedSet<T>& Value() const { return values; }
    int Count() const { return int(values.Count()); }
    bool Contains(const T& value) const { return values.Contains(value); }
    auto begin() const { return values.begin(); }
    auto end() const { return values.end(); }

    // False when it was there already.
    bool Add(const T& value) { return Tell(values.Add(value)); }
    // False when it was missing.
    bool Remove(const T& value) { return Tell(values.Remove(value)); }
    void Clear() {
        values.Clear();
        OnChanged(*this);
    }
    // Nobody is told: for values that come back from a file.
    void Restore(Engine::OrderedSet<T> saved) { values = std::move(saved); }

private:
    bool Tell(bool isChanged) {
        if (isChanged)
            OnChanged(*this);
        return isChanged;
    }

    Engine::OrderedSet<T> values;
};

} // namespace Korvane::Helpers

namespace Engine {

// In files stands the list of its values. Loaded values are added to those that are there; nobody is told.
template <class T>
struct TypeOf<Korvane::Helpers::ReactiveSet<T>> {
    using Reactive = Korvane::Helpers::ReactiveSet<T>;
    using Set = OrderedSet<T>;

    static auto Save(const Reactive& set, Saver& saver) { return TypeOf<Set>::Save(set.Value(), saver); }
    static void Load(Reactive& set, const Json& json, Loader& loader) {
        Set loaded = set.Value();
        TypeOf<Set>::Load(loaded, json, loader);
        set.Restore(std::move(loaded));
    }
    static void Copy(const Reactive& from, Reactive& to, Copier&) { to.Restore(from.Value()); }
    static bool IsDefault(const Reactive& set) { return set.Count() == 0; }
    static void* As(Reactive& set, const std::type_info& type) { return AsEvent(set, type); }
};

} // namespace Engine
