// Reads the cells of configuration tables: To::Int(cell) is none when the cell holds no whole number. "15%" is 15 /
// 100.
#pragma once

#include "engine/runtime/Enum.h"
#include "engine/runtime/Numbers.h"

#include <optional>
#include <string_view>

namespace Core::To {

inline std::optional<int> Int(std::string_view text) {
    return Engine::ParseNumberOrPercent<int>(text);
}
inline std::optional<float> Float(std::string_view text) {
    return Engine::ParseNumberOrPercent<float>(text);
}
inline std::optional<double> Double(std::string_view text) {
    return Engine::ParseNumberOrPercent<double>(text);
}
// "true" or "false" in any letter case, with blanks around it.
std::optional<bool> Bool(std::string_view text);

bool IsSameName(std::string_view a, std::string_view b);

// By name in any letter case, or by number. Where the enumeration has "|", several with commas between them are joined.
template <class T>
std::optional<T> Enum(std::string_view text) {
    if constexpr (requires(T a) { a | a; })
        if (const size_t comma = text.find(','); comma != text.npos) {
            const std::optional<T> first = Enum<T>(text.substr(0, comma)), others = Enum<T>(text.substr(comma + 1));
            return first && others ? std::optional(T(*first | *others)) : std::nullopt;
        }
    if (const auto number = Engine::ParseNumber<int>(text))
        return T(*number);
    for (const std::string_view name : Engine::EnumNames::Names<T>)
        if (!name.empty() && IsSameName(name, text))
            return Engine::ParseEnum<T>(name);
    return std::nullopt;
}

} // namespace Core::To
