// Reading, rounding and writing numbers: the same everywhere, whatever the language of the computer. "." before
// decimals, "," between thousands.
#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// Reads a number as people write it in tables: blanks around it, a sign on either side, (5) for -5, commas between
// thousands, decimals, an exponent, the general currency sign. T is int, int64_t, float or double; whole numbers may
// be written "5.00", but not "5.5". None when the text is no number or T can't hold it.
template <class T>
std::optional<T> ParseNumber(std::string_view text);
// The same, and "15%" is 15 / 100. A whole number is cut: "150%" is 1.
template <class T>
std::optional<T> ParseNumberOrPercent(std::string_view text);

// Cuts the decimals. What is out of range becomes the nearest int, not-a-number becomes 0.
int ToInt(double value);
// Cuts the decimals. What is out of range or not a number becomes the smallest int.
int ToIntOrSmallest(double value);

// To so many decimals; halves go to the even digit: 2.5 becomes 2.
double RoundToEven(double value, int decimals = 0);
// To so many decimals; halves go away from zero: 2.5 becomes 3, -2.5 becomes -3.
double RoundAwayFromZero(double value, int decimals = 0);

// The double with the fewest digits that reads back as this float: 0.1 for 0.1f.
double ShortestDouble(float value);

// Writes a number by one of the formats
//     ""  or "G"      the shortest text that reads back as the same number; "G3": 3 digits that matter
//     "F1", "N0"      so many decimals, 2 without a number; N puts a separator between thousands
//     "P0"            a percentage: 0.25 is "25%"
//     "00", "x2"      whole numbers with at least two digits, decimal or hexadecimal
//     "+0.##;-0.##;0" a pattern for positive numbers, negative numbers and zero. "0" stands for a digit, "#" for a
//                     digit that matters, "#,##0" separates thousands, "%" shows a percentage
// Halves of the last shown digit go away from zero, as the number is written with 15 digits: 0.285 with F2 is "0.29".
std::string FormatNumber(double value, std::string_view format = "", char thousands = ',');
std::string FormatNumber(int64_t value, std::string_view format = "", char thousands = ',');

} // namespace Engine
