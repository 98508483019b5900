// What is wrong with the content, a readable line for each mistake.
#pragma once

#include "engine/runtime/Format.h"

#include <vector>

namespace Engine {

class Complaints {
public:
    // Add("{0} costs {1}", bed, price)
    template <class... T>
    void Add(std::string_view problem, const T&... arguments) {
        lines.push_back(Format(problem, arguments...));
    }
    const std::vector<std::string>& Lines() const { return lines; }

private:
    std::vector<std::string> lines;
};

} // namespace Engine
