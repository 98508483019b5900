// Puts values into a text: Format("{0} of {1:F1}, {2:mm\\:ss}", name, price, rest). The formats are those of
// FormatNumber, TimeSpan::ToString and DateTime::ToString; "{{" and "}}" stand for braces, "{0,5}" fills up to five
// characters with blanks on the left, "{0,-5}" on the right.
#pragma once

#include "engine/runtime/DateTime.h"
#include "engine/runtime/Enum.h"
#include "engine/runtime/Numbers.h"

#include <concepts>
#include <span>
#include <string>
#include <string_view>
#include <variant>

namespace Engine {

// One value of any kind. Nothing at all is an empty text.
class FormatArgument {
public:
    FormatArgument() = default;
    FormatArgument(std::same_as<bool> auto value) : value(std::string(value ? "True" : "False")) {}
    FormatArgument(std::integral auto value) requires(!std::same_as<decltype(value), bool>) : value(int64_t(value)) {}
    FormatArgument(double value) : value(value) {}
    FormatArgument(float value) : value(ShortestDouble(value)) {}
    FormatArgument(DateTime value) : value(value) {}
    FormatArgument(TimeSpan value) : value(value) {}
    FormatArgument(std::string value) : value(std::move(value)) {}
    FormatArgument(std::string_view value) : value(std::string(value)) {}
    FormatArgument(const char* value) : value(std::string(value)) {}
    // By name, or by number when the value has none.
    template <class E>
    requires std::is_enum_v<E> FormatArgument(E enumerator) {
        if (const std::string_view name = EnumName(enumerator); !name.empty())
            value = std::string(name);
        else
            value = int64_t(enumerator);
    }
    template <class T>
    requires requires(const T& object) {
        { object.ToString() } -> std::convertible_to<std::string>;
    }
    FormatArgument(const T& object) : value(std::string(object.ToString())) {}

    std::string ToString(std::string_view format = "") const;

private:
    std::variant<std::monostate, int64_t, double, DateTime, TimeSpan, std::string> value;
};

// Throws std::invalid_argument when the pattern is malformed or asks for an argument that isn't there.
std::string FormatList(std::string_view pattern, std::span<const FormatArgument> arguments);

template <class... T>
std::string Format(std::string_view pattern, const T&... values) {
    const FormatArgument arguments[] = {FormatArgument(values)..., FormatArgument()};
    return FormatList(pattern, std::span(arguments, sizeof...(values)));
}

} // namespace Engine
