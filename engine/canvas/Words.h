// Short texts that hold several values: "top-left 12 76 300 76", "2 plumDark".
#pragma once

#include <string_view>
#include <vector>

namespace Engine {

// The parts between spaces.
std::vector<std::string_view> WordsOf(std::string_view text);
// Throws std::runtime_error when the word is no number.
float NumberOf(std::string_view word);

} // namespace Engine
