// Small things to do with lists.
#pragma once

#include "engine/runtime/Class.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Random.h"

#include <algorithm>
#include <iterator>

namespace Korvane::Helpers {

// Runs the action on every element. One that fails is logged and the next one has its turn.
template <class Sequence, class Action>
void ForEach(Sequence&& sequence, Action action) {
    for (auto&& element : sequence)
        try {
            action(element);
        } catch (const std::exception& failure) {
            Engine::FormatArgument words; // not every element has some
            if constexpr (std::constructible_from<Engine::FormatArgument, decltype(element)>)
                words = element;
            Engine::Log::Write(Engine::LogLevel::Exception,
                               Engine::Format("Exception '{0}' occurred while iterating {1} {2} {3}",
                                              Engine::Class::NameOf(typeid(failure)),
                                              Engine::Class::NameOf(typeid(element)), words, failure.what()));
        }
}

// Any element; an empty value, or none, for an empty list.
template <class List>
auto GetRandom(const List& list) -> typename List::value_type {
    const int count = int(std::size(list));
    return count == 0 ? typename List::value_type() : *std::next(std::begin(list), Engine::Random::Range(0, count));
}

// Each place in turn swaps with any place of the whole list.
template <class List>
void Shuffle(List& list) {
    for (size_t i = 0; i < list.size(); ++i)
        std::swap(list[i], list[size_t(Engine::Random::Range(0, int(list.size())))]);
}

// Where the item stands in a sorted list. For a missing one it is the complement (~) of where it belongs.
template <class List, class T, class Comparer = std::less<>>
int BinarySearch(const List& list, const T& item, Comparer comesBefore = {}) {
    const auto place = std::lower_bound(std::begin(list), std::end(list), item, comesBefore);
    const int index = int(std::distance(std::begin(list), place));
    return place != std::end(list) && !comesBefore(item, *place) ? index : ~index;
}

} // namespace Korvane::Helpers
