/*
 * Fills the numbered places of a pattern with values. FormatList walks the pattern once, copying
 * plain text and reading each place as an index, an optional width and an optional format, then
 * has the argument at that index write itself. A malformed place ends in an exception, not in
 * partial text.
 */
#include "engine/runtime/Format.h"

#include <charconv>
#include <stdexcept>

namespace Engine {

// Text ignores the format; so do bools and named enumerators, which the constructors have already
// turned into text.
std::string FormatArgument::ToString(std::string_view format) const {
    return std::visit(
        [&](const auto& held) -> std::string {
            using T = std::decay_t<decltype(held)>;
            if constexpr (std::same_as<T, std::monostate>)
                return {};
            else if constexpr (std::same_as<T, std::string>)
                return held;
            else if constexpr (std::same_as<T, DateTime> || std::same_as<T, TimeSpan>)
                return held.ToString(format);
            else
                return FormatNumber(held, format);
        },
        value);
}

std::string FormatList(std::string_view pattern, std::span<const FormatArgument> arguments) {
    // Never returns, so the code after each check can rely on it, such as the lookup in arguments.
    const auto refuse = [&](const char* problem) {
        throw std::invalid_argument("The text '" + std::string(pattern) + "' can't be filled: " + problem);
    };
    const char* const end = pattern.data() + pattern.size();
    const auto readNumber = [&](const char*& at, int& number) {
        const auto [next, error] = std::from_chars(at, end, number);
        if (error != std::errc())
            refuse("a number is missing after a brace or comma");
        at = next;
    };

    std::string text;
    for (const char* at = pattern.data(); at != end; at++) {
        if (*at != '{' && *at != '}') {
            text += *at;
            continue;
        }
        // A doubled brace gives one: the step here and the one in the loop header pass both, so
        // {{0}} comes out as {0}.
        if (at + 1 != end && at[1] == *at) {
            text += *at++;
            continue;
        }
        if (*at == '}')
            refuse("a closing brace has no opening one");

        int index = 0, width = 0;
        readNumber(++at, index);
        if (index < 0 || size_t(index) >= arguments.size())
            refuse("it asks for more values than there are");
        if (at != end && *at == ',')
            readNumber(++at, width);
        std::string_view format;
        if (at != end && *at == ':') {
            const char* const start = ++at;
            at = std::find(at, end, '}');
            format = {start, at};
        }
        if (at == end || *at != '}')
            refuse("an opening brace has no closing one");

        const std::string filled = arguments[size_t(index)].ToString(format);
        // With width -5, abc gets two blanks on the right; text longer than the width is not cut.
        const size_t blanks = size_t(std::abs(width)) > filled.size() ? size_t(std::abs(width)) - filled.size() : 0;
        text += width > 0 ? std::string(blanks, ' ') + filled : filled + std::string(blanks, ' ');
    }
    return text;
}

} // namespace Engine
