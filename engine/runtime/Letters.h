// Upper and lower case for texts in any alphabet, by the same rules on every computer.
#pragma once

#include <string>
#include <string_view>

namespace Engine {

std::string ToUpper(std::string_view text);
std::string ToLower(std::string_view text);
// Only the first letter is made a capital.
std::string ToCapitalized(std::string_view text);
bool ContainsIgnoringCase(std::string_view text, std::string_view part);

} // namespace Engine
