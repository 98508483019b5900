// Where a file or folder of the project is, whichever folder the tests are started from.
#pragma once

#include <filesystem>

std::filesystem::path ProjectPath(const std::filesystem::path& inProject);
