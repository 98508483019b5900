// Mapping, filtering and searching of anything that can be walked, without collections in between.
#pragma once

#include <cmath>
#include <concepts>
#include <cstddef>
#include <functional>
#include <iterator>
#include <ranges>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace Core {

// What SelectWhere and SelectWhile return. Each walk maps the source anew, once an element.
template <class Source, class Mapper, bool EndsAtNone>
class Selection {
    static auto Map(Mapper& mapper, std::ranges::range_reference_t<Source> element, int index) {
        if constexpr (std::invocable<Mapper&, decltype(element), int>)
            return std::invoke(mapper, std::forward<decltype(element)>(element), index);
        else
            return std::invoke(mapper, std::forward<decltype(element)>(element));
    }

public:
    class Cursor {
        using Mapped = std::invoke_result_t<decltype(Map), Mapper&, std::ranges::range_reference_t<Source>, int>;

    public:
        explicit Cursor(Selection& selection) : selection(&selection), at(std::ranges::begin(selection.source)) {
            Find();
        }

        const auto& operator*() const {
            if constexpr (requires { mapped.value(); })
                return mapped.value();
            else
                return mapped;
        }
        Cursor& operator++() {
            ++at;
            ++index;
            Find();
            return *this;
        }
        bool operator==(std::default_sentinel_t) const { return !mapped; }

    private:
        void Find() {
            for (mapped = Mapped(); at != std::ranges::end(selection->source); ++at, ++index) {
                mapped = Map(selection->mapper, *at, index);
                if (mapped || EndsAtNone)
                    return;
            }
        }

        Selection* selection;
        std::ranges::iterator_t<Source> at;
        int index = 0;
        Mapped mapped{};
    };

    Selection(Source source, Mapper mapper) : source(std::move(source)), mapper(std::move(mapper)) {}

    Cursor begin() { return Cursor(*this); }
    std::default_sentinel_t end() const { return {}; }

private:
    Source source;
    Mapper mapper;
};

// The counterparts of those elements that have one. The mapper answers an optional or a pointer and may take the
// element's position as its second argument.
template <std::ranges::viewable_range Source, class Mapper>
auto SelectWhere(Source&& source, Mapper mapper) {
    return Selection<std::views::all_t<Source>, Mapper, false>(std::views::all(std::forward<Source>(source)),
                                                               std::move(mapper));
}

// The counterparts up to the first element that has none.
template <std::ranges::viewable_range Source, class Mapper>
auto SelectWhile(Source&& source, Mapper mapper) {
    return Selection<std::views::all_t<Source>, Mapper, true>(std::views::all(std::forward<Source>(source)),
                                                              std::move(mapper));
}

// All elements, so many times over. The source must outlive the result.
template <std::ranges::range Source>
auto Repeat(Source& source, int repeatsCount) {
    return std::views::iota(0, repeatsCount) |
           std::views::transform([&source](int) { return std::ranges::ref_view(source); }) | std::views::join;
}

// The element with the smallest key, the first of them where several are equal. A key that isn't a number is the
// smallest of all.
template <std::ranges::forward_range Source, class GetComparable>
auto ArgMin(Source&& source, GetComparable getComparable) {
    auto at = std::ranges::begin(source);
    if (at == std::ranges::end(source))
        throw std::out_of_range("src: Enumerable is empty.");
    auto best = at;
    auto smallest = std::invoke(getComparable, *at);
    const auto below = []<class Key>(const Key& a, const Key& b) {
        if constexpr (std::floating_point<Key>)
            return a < b || (std::isnan(a) && !std::isnan(b));
        else
            return a < b;
    };
    while (++at != std::ranges::end(source)) {
        auto key = std::invoke(getComparable, *at);
        if (!below(key, smallest))
            continue;
        best = at;
        smallest = std::move(key);
    }
    return *best;
}

} // namespace Core
