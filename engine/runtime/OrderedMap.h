// A map and a set that are walked in the order of insertion.
#pragma once

#include <list>
#include <stdexcept>
#include <unordered_map>
#include <utility>

namespace Engine {

// References to elements stay valid while others come and go.
template <class K, class V>
class OrderedMap {
public:
    using value_type = std::pair<const K, V>;
    using iterator = typename std::list<value_type>::iterator;
    using const_iterator = typename std::list<value_type>::const_iterator;

    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries) {
        for (const auto& [key, value] : entries)
            Set(key, value);
    }
    OrderedMap(const OrderedMap& other) { *this = other; }
    OrderedMap(OrderedMap&&) noexcept = default;
    OrderedMap& operator=(const OrderedMap& other) {
        if (this == &other)
            return *this;
        Clear();
        for (const auto& [key, value] : other)
            Set(key, value);
        return *this;
    }
    OrderedMap& operator=(OrderedMap&&) noexcept = default;

    size_t Count() const { return places.size(); }
    bool IsEmpty() const { return places.empty(); }
    bool Contains(const K& key) const { return places.contains(key); }
    // None when the key is missing.
    V* Find(const K& key) {
        value_type* const entry = FindEntry(key);
        return entry ? &entry->second : nullptr;
    }
    // The same with the key beside it, at the address it keeps until it is removed.
    value_type* FindEntry(const K& key) {
        const auto place = places.find(key);
        return place == places.end() ? nullptr : &*place->second;
    }
    const V* Find(const K& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    const V& At(const K& key) const {
        const V* const value = Find(key);
        if (!value)
            throw std::out_of_range("The map has no such key.");
        return *value;
    }
    V& At(const K& key) { return const_cast<V&>(std::as_const(*this).At(key)); }

    // The value of the key, made anew when it is missing.
    V& operator[](const K& key) { return *Add(key).first; }
    // Adds the key, unless it is there. Gives its value, and whether it was added.
    template <class... Args>
    std::pair<V*, bool> Add(const K& key, Args&&... args) {
        if (V* const present = Find(key))
            return {present, false};
        entries.emplace_back(std::piecewise_construct, std::forward_as_tuple(key),
                             std::forward_as_tuple(std::forward<Args>(args)...));
        places.emplace(key, std::prev(entries.end()));
        return {&entries.back().second, true};
    }
    // Overwrites the value; a key that is there keeps its place.
    void Set(const K& key, V value) {
        const auto [present, isNew] = Add(key, std::move(value));
        if (!isNew)
            *present = std::move(value);
    }
    // False when the key was missing.
    bool Remove(const K& key) {
        const auto place = places.find(key);
        if (place == places.end())
            return false;
        const auto entry = place->second;
        places.erase(place);
        entries.erase(entry);
        return true;
    }
    void Clear() {
        places.clear();
        entries.clear();
    }

    iterator begin() { return entries.begin(); }
    iterator end() { return entries.end(); }
    const_iterator begin() const { return entries.begin(); }
    const_iterator end() const { return entries.end(); }

private:
    std::list<value_type> entries;
    std::unordered_map<K, iterator> places;
};

template <class T>
class OrderedSet {
public:
    using value_type = T;
    using const_iterator = typename std::list<T>::const_iterator;

    OrderedSet() = default;
    OrderedSet(std::initializer_list<T> values) {
        for (const T& value : values)
            Add(value);
    }
    OrderedSet(const OrderedSet& other) { *this = other; }
    OrderedSet(OrderedSet&&) noexcept = default;
    OrderedSet& operator=(const OrderedSet& other) {
        if (this == &other)
            return *this;
        Clear();
        for (const T& value : other)
            Add(value);
        return *this;
    }
    OrderedSet& operator=(OrderedSet&&) noexcept = default;

    size_t Count() const { return places.size(); }
    bool IsEmpty() const { return places.empty(); }
    bool Contains(const T& value) const { return places.contains(value); }
    // False when it was there already.
    bool Add(const T& value) {
        if (Contains(value))
            return false;
        values.push_back(value);
        places.emplace(value, std::prev(values.end()));
        return true;
    }
    // False when it was missing.
    bool Remove(const T& value) {
        const auto place = places.find(value);
        if (place == places.end())
            return false;
        const auto entry = place->second;
        places.erase(place);
        values.erase(entry);
        return true;
    }
    void Clear() {
        places.clear();
        values.clear();
    }

    const_iterator begin() const { return values.begin(); }
    const_iterator end() const { return values.end(); }

private:
    std::list<T> values;
    std::unordered_map<T, const_iterator> places;
};

} // namespace Engine
