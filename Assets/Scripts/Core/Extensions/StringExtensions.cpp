#include "Core/Extensions/StringExtensions.h"

#include <algorithm>

namespace Core {

static bool IsUpper(char c) {
    return c >= 'A' && c <= 'Z';
}
static bool IsLower(char c) {
    return c >= 'a' && c <= 'z';
}
static bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}
static bool IsSpace(char c) {
    return c == ' ' || (c >= '\t' && c <= '\r');
}
static bool IsBeyondAscii(char c) {
    return c & 0x80;
}
static char ToLower(char c) {
    return IsUpper(c) ? char(c | 32) : c;
}

std::string ToSnakeCase(std::string_view src) {
    std::string result;
    for (size_t i = 0; i < src.size(); ++i) {
        const char c = src[i];
        if (IsLower(c) || IsBeyondAscii(c)) {
            result += c;
            continue;
        }
        const bool isWordOpen = !result.empty() && !result.ends_with('_');
        if (IsSpace(c)) {
            if (isWordOpen || result.empty())
                result += '_';
            continue;
        }
        if (isWordOpen)
            result += '_';
        result += ToLower(c);
        // Of a run of capitals the last one begins the next word.
        const size_t first = i;
        while (i + 1 < src.size() && IsUpper(src[i + 1]))
            result += ToLower(src[++i]);
        if (i > first && i + 1 < src.size())
            result.insert(result.size() - 1, 1, '_');
    }
    return result;
}

std::string ToOnlyLetters(std::string_view str) {
    std::string result;
    std::ranges::copy_if(str, std::back_inserter(result),
                         [](char c) { return IsUpper(c) || IsLower(c) || IsBeyondAscii(c); });
    return result;
}

std::string ToOnlyDigits(std::string_view str) {
    std::string result;
    std::ranges::copy_if(str, std::back_inserter(result), IsDigit);
    return result;
}

} // namespace Core
