// A list of observables that tells what joined and what left it. Changes inside its items are the items' own matter.
#pragma once

#include "packages/helpers/Events/ExtensionsEngineEvent.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

namespace Korvane::Helpers {

// Every operation changes the list first and raises its events afterwards: those of the items, then one OnChanged.
template <class T>
class ReactiveList {
public:
    using Item = std::shared_ptr<T>;

    Engine::Event<ReactiveList&> OnChanged;
    Engine::Event<Item> OnItemAdded;
    Engine::Event<int, Item> OnItemAddedAt;
    Engine::Event<Item> OnItemRemoved;
    Engine::Event<int, Item> OnItemRemovedAt;

    ReactiveList() = default;
    explicit ReactiveList(std::vector<Item> items) : items(std::move(items)) {}

    const std::vector<Item>& Value() const { return items; }
    int Count() const { return int(items.size()); }
    auto begin() const { return items.begin(); }
    auto end() const { return items.end(); }
    // Throws std::out_of_range, as every operation does that takes a position.
    const Item& operator[](int index) const { return items.at(size_t(index)); }
    // -1 when it isn't in the list.
    int IndexOf(const Item& item) const {
        const auto found = std::find(items.begin(), items.end(), item);
        return found == items.end() ? -1 : int(found - items.begin());
    }
    bool Contains(const Item& item) const { return IndexOf(item) >= 0; }

    // Listens to OnItemAdded and is called at once with every item that is there.
    template <class Target, class Method>
    void WatchItems(Target* target, Method method) {
        AddListener(OnItemAdded, target, method, std::vector(items));
    }

    void Add(Item item) { Insert(Count(), std::move(item)); }
    void AddRange(const std::vector<Item>& added) {
        const int first = Count();
        const std::vector<Item> joined = added;
        items.insert(items.end(), joined.begin(), joined.end());
        RaiseForEach(joined, first, OnItemAdded, OnItemAddedAt);
        OnChanged(*this);
    }
    void Insert(int index, Item item) {
        if (index < 0 || index > Count())
            throw std::out_of_range("Nothing can be inserted behind the end of a list, nor before its beginning.");
        items.insert(items.begin() + index, item);
        RaiseForEach({item}, index, OnItemAdded, OnItemAddedAt);
        OnChanged(*this);
    }
    bool Remove(const Item& item) {
        const int index = IndexOf(item);
        if (index < 0)
            return false;
        RemoveAt(index);
        return true;
    }
    void RemoveAt(int index) {
        const Item removed = items.at(size_t(index));
        items.erase(items.begin() + index);
        RaiseForEach({removed}, index, OnItemRemoved, OnItemRemovedAt);
        OnChanged(*this);
    }
    void Clear() {
        const std::vector<Item> removed = std::exchange(items, {});
        RaiseForEach(removed, 0, OnItemRemoved, OnItemRemovedAt);
        OnChanged(*this);
    }
    // Puts another item in its place; only OnChanged is raised.
    void Set(int index, Item item) {
        items.at(size_t(index)) = std::move(item);
        OnChanged(*this);
    }
    // Drops the present items without a word and adds these.
    void Assign(const std::vector<Item>& next) {
        const std::vector<Item> added = next;
        items.clear();
        AddRange(added);
    }
    // By the values that its items hold.
    void Sort() {
        Sort([](const Item& a, const Item& b) { return a->Value() < b->Value(); });
    }
    template <class Less>
    void Sort(Less less) {
        Sort(0, Count(), less);
    }
    // Only so many items from that position on.
    template <class Less>
    void Sort(int index, int count, Less less) {
        if (index < 0 || count < 0 || index > Count() - count)
            throw std::out_of_range("Nothing can be sorted beyond the end of a list, nor before its beginning.");
        std::stable_sort(items.begin() + index, items.begin() + index + count, less);
        OnChanged(*this);
    }

private:
    static void RaiseForEach(const std::vector<Item>& changed, int first, Engine::Event<Item>& event,
                             Engine::Event<int, Item>& eventAt) {
        for (const Item& item : changed) {
            event(item);
            eventAt(first++, item);
        }
    }

    std::vector<Item> items;
};

} // namespace Korvane::Helpers

namespace Engine {

// In files stands the list of its items. Loaded items are added to those that are there, with all events.
template <class T>
struct TypeOf<Korvane::Helpers::ReactiveList<T>> {
    using Reactive = Korvane::Helpers::ReactiveList<T>;
    using Items = std::vector<std::shared_ptr<T>>;

    static auto Save(const Reactive& list, Saver& saver) { return TypeOf<Items>::Save(list.Value(), saver); }
    static void Load(Reactive& list, const Json& json, Loader& loader) {
        Items loaded;
        TypeOf<Items>::Load(loaded, json, loader);
        for (const auto& item : loaded)
            if (item)
                list.Add(item);
    }
    static void Copy(const Reactive& from, Reactive& to, Copier& copier) {
        Items copy;
        CopyValue(from.Value(), copy, copier);
        to.Assign(copy);
    }
    static bool IsDefault(const Reactive& list) { return list.Count() == 0; }
    static void* As(Reactive& list, const std::type_info& type) { return AsEvent(list, type); }
};

} // namespace Engine
