// Identifiers made from names, for analytics.
#pragma once

#include <string>
#include <string_view>

namespace Core {

// "MoneySoft" and "Money Soft" are "money_soft", "HTMLParser" is "html_parser".
std::string ToSnakeCase(std::string_view src);
// Without digits, blanks and punctuation. Letters outside ASCII stay.
std::string ToOnlyLetters(std::string_view str);
std::string ToOnlyDigits(std::string_view str);

} // namespace Core
