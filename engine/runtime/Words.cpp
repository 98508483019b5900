/*
 * Splits short texts, reads numbers from them and trims them. Words and trimmed texts are views
 * into the caller's text, so they are good only as long as it lives.
 */
#include "engine/runtime/Words.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <string>

namespace Engine {

std::vector<std::string_view> WordsOf(std::string_view text, char separator) {
    std::vector<std::string_view> words;
    for (size_t start = 0; (start = text.find_first_not_of(separator, start)) != text.npos;) {
        // The last word may have no separator after it; min then turns the npos from find into the
        // end of the text.
        const size_t end = std::min(text.find(separator, start), text.size());
        words.push_back(text.substr(start, end - start));
        start = end;
    }
    return words;
}

float NumberOf(std::string_view word) {
    float value = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
    // The word must be used up to its end, so "12px" is refused though it begins with a number.
    if (error != std::errc() || end != word.data() + word.size())
        throw std::runtime_error("'" + std::string(word) + "' is no number.");
    return value;
}

static constexpr char Blanks[] = " \t\r\n\v\f";

std::string_view Trimmed(std::string_view text) {
    const size_t first = text.find_first_not_of(Blanks);
    return first == text.npos ? "" : text.substr(first, text.find_last_not_of(Blanks) + 1 - first);
}

bool IsBlank(std::string_view text) {
    return text.find_first_not_of(Blanks) == text.npos;
}

} // namespace Engine
