// The names of enumerators, taken from the compiler: EnumName(Season::Spring) is "Spring".
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

namespace Engine {

// Enumerators between these two have names; others are known by their number only.
inline constexpr int FirstNamedEnumerator = -1;
inline constexpr int EndOfNamedEnumerators = 128;

namespace EnumNames {

template <auto Value>
constexpr std::string_view NameOf() {
    // "... [with auto Value = Game::Season::Spring; ...]", or "(Game::Season)7" when there is none.
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("Value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    return text.front() == '(' ? std::string_view() : text.substr(text.find_last_of(':') + 1);
}

template <class E, int... Steps>
constexpr auto Table(std::integer_sequence<int, Steps...>) {
    return std::array{NameOf<static_cast<E>(FirstNamedEnumerator + Steps)>()...};
}

template <class E>
inline constexpr auto Names = Table<E>(std::make_integer_sequence<int, EndOfNamedEnumerators - FirstNamedEnumerator>());

} // namespace EnumNames

// Empty for a value without a name.
template <class E>
requires std::is_enum_v<E>
constexpr std::string_view EnumName(E value) {
    const auto number = int64_t(value);
    if (number < FirstNamedEnumerator || number >= EndOfNamedEnumerators)
        return {};
    return EnumNames::Names<E>[size_t(number - FirstNamedEnumerator)];
}

template <class E>
requires std::is_enum_v<E>
constexpr std::optional<E> ParseEnum(std::string_view name) {
    for (size_t i = 0; i < EnumNames::Names<E>.size(); i++)
        if (!name.empty() && EnumNames::Names<E>[i] == name)
            return E(FirstNamedEnumerator + int(i));
    return std::nullopt;
}

} // namespace Engine
