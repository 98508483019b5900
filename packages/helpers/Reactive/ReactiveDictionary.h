// A map of observables that tells what joined, left or changed in it: a change inside a watched value is a change of
// the dictionary. Entries keep the order in which they came.
#pragma once

#include "engine/runtime/OrderedMap.h"
#include "packages/helpers/Events/ExtensionsEngineEvent.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <ranges>

namespace Korvane::Helpers {

// Every operation changes the map first and raises its events afterwards: those of the entries, then one OnChanged.
template <class K, class V>
class ReactiveDictionary : public Engine::Trackable {
public:
    using Item = std::shared_ptr<V>;
    using Map = Engine::OrderedMap<K, Item>;

    Engine::Event<ReactiveDictionary&> OnChanged;
    Engine::Event<K, Item> OnItemAdded;
    // Another value for the key, or a change inside its value.
    Engine::Event<K, Item> OnItemChanged;
    Engine::Event<K, Item> OnItemRemoved;

    ReactiveDictionary() = default;
    explicit ReactiveDictionary(const Map& entries) : entries(entries) { Reinit(); }
    ReactiveDictionary(const ReactiveDictionary&) = delete;
    ReactiveDictionary& operator=(const ReactiveDictionary&) = delete;

    const Map& Value() const { return entries; }
    int Count() const { return int(entries.Count()); }
    bool Contains(const K& key) const { return entries.Contains(key); }
    // Whether the key has exactly this value.
    bool Contains(const K& key, const Item& value) const {
        const Item* const present = entries.Find(key);
        return present && *present == value;
    }
    // Views that show what is there at the moment when they are walked.
    auto Keys() const { return std::views::keys(entries); }
    auto Values() const { return std::views::values(entries); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }
    // None when the key is missing.
    Item operator[](const K& key) const {
        const Item* const item = entries.Find(key);
        return item ? *item : nullptr;
    }

    // Listens to OnItemAdded and is called at once with every key and value that is there.
    template <class Target, class Method>
    void WatchItems(Target* target, Method method) {
        AddListener(OnItemAdded, target, method, Map(entries));
    }

    // The key's value; a missing one is made, or taken from the creator, added and watched.
    Item GetOrAdd(const K& key) {
        return GetOrAdd(key, [] { return Item(); });
    }
    template <class Creator>
    Item GetOrAdd(const K& key, Creator creator) {
        if (const Item* const present = entries.Find(key))
            return *present;
        Item made = creator();
        if (!made)
            made = Engine::MakeAny<V>();
        Add(key, made);
        return made;
    }
    // Throws std::invalid_argument when the key is there already.
    void Add(const K& key, const Item& value) {
        Require(value);
        if (!entries.Add(key, value).second)
            throw std::invalid_argument("The dictionary has this key already.");
        Hook(*entries.FindEntry(key));
        OnItemAdded(key, value);
        OnChanged(*this);
    }
    // Stores without watching: what changes inside the value isn't reported before the dictionary is loaded again.
    // Use Add or GetOrAdd for everything that is to be saved when it changes.
    void Set(const K& key, const Item& value) {
        Require(value);
        Item* const present = entries.Find(key);
        if (present && *present == value)
            return;
        if (present)
            Unhook(*entries.FindEntry(key));
        entries.Set(key, value);
        (present ? OnItemChanged : OnItemAdded)(key, value);
        OnChanged(*this);
    }
    bool Remove(const K& key) {
        auto* const entry = entries.FindEntry(key);
        if (!entry)
            return false;
        Unhook(*entry);
        const auto [removedKey, value] = *entry;
        entries.Remove(removedKey);
        OnItemRemoved(removedKey, value);
        OnChanged(*this);
        return true;
    }
    // Only when the key has exactly this value.
    bool Remove(const K& key, const Item& value) { return Contains(key, value) && Remove(key); }
    void Clear() {
        for (auto& entry : entries)
            Unhook(entry);
        const Map removed = std::exchange(entries, {});
        for (const auto& [key, value] : removed)
            OnItemRemoved(key, value);
        OnChanged(*this);
    }
    // Clears the dictionary and adds these.
    void Assign(const Map& next) {
        const Map added = next;
        Clear();
        for (const auto& [key, value] : added)
            Add(key, value);
    }
    // Watches every value that isn't watched yet. Runs after the dictionary has been loaded.
    void Reinit() {
        for (auto& entry : entries) {
            Unhook(entry);
            Hook(entry);
        }
    }

private:
    using Entry = typename Map::value_type;

    static void Require(const Item& value) {
        if (!value)
            throw std::invalid_argument("A dictionary of observables holds no empty values.");
    }
    auto Reaction(const Entry& entry) {
        return [this, changed = &entry] {
            OnItemChanged(changed->first, changed->second);
            OnChanged(*this);
        };
    }
    void Hook(const Entry& entry) { entry.second->OnChanged.AddBaseListener(this, Reaction(entry)); }
    void Unhook(const Entry& entry) { entry.second->OnChanged.RemoveBaseListener(this, Reaction(entry)); }

    Map entries;
};

} // namespace Korvane::Helpers

namespace Engine {

// In files stands an object with the values under their keys. Loaded values replace those of the same key, with all
// events, and are watched from then on.
template <class K, class V>
struct TypeOf<Korvane::Helpers::ReactiveDictionary<K, V>> {
    using Reactive = Korvane::Helpers::ReactiveDictionary<K, V>;
    using Map = typename Reactive::Map;

    static auto Save(const Reactive& dictionary, Saver& saver) { return TypeOf<Map>::Save(dictionary.Value(), saver); }
    static void Load(Reactive& dictionary, const Json& json, Loader& loader) {
        EachMember(json, [&](const std::string& key, const auto& member) {
            std::shared_ptr<V> value;
            LoadValue(value, member, loader);
            if (value)
                dictionary.Set(KeyFrom<K>(key, loader), value);
        });
        dictionary.Reinit();
    }
    static void Copy(const Reactive& from, Reactive& to, Copier& copier) {
        Map copy;
        CopyValue(from.Value(), copy, copier);
        to.Assign(copy);
    }
    static bool IsDefault(const Reactive& dictionary) { return dictionary.Count() == 0; }
    static void* As(Reactive& dictionary, const std::type_info& type) { return AsEvent(dictionary, type); }
};

} // namespace Engine
