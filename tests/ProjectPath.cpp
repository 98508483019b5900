#include "tests/ProjectPath.h"

std::filesystem::path ProjectPath(const std::filesystem::path& inProject) {
    return PROJECT_ROOT / inProject;
}
