// Short texts that hold several values: "top-left 12 76 300 76", "2 plumDark", "C4+E4+G4".
#pragma once

#include <string_view>
#include <vector>

namespace Engine {

// The parts between separators; there are no empty ones.
std::vector<std::string_view> WordsOf(std::string_view text, char separator = ' ');
// Throws std::runtime_error when the word is no number.
float NumberOf(std::string_view word);
// Without the blanks and line breaks around it.
std::string_view Trimmed(std::string_view text);
// Whether there is nothing to be seen in it.
bool IsBlank(std::string_view text);
constexpr bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}

} // namespace Engine
