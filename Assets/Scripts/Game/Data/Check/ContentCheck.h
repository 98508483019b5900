// Finds what is wrong with the authored content, above all what would otherwise fail without a word.
#pragma once

#include <string>
#include <vector>

namespace Game::Data {

// One readable line for each mistake. Loads all identifiers and infos; call it in a program that hasn't loaded them
// yet, since only loading tells what is wrong with a table.
std::vector<std::string> CheckContent();

} // namespace Game::Data
