#include "Core/Extensions/To.h"

#include "engine/runtime/Letters.h"

namespace Core::To {

bool IsSameName(std::string_view a, std::string_view b) {
    const size_t begin = b.find_first_not_of(" \t\r\n");
    return begin != std::string_view::npos &&
           Engine::ToLower(a) == Engine::ToLower(b.substr(begin, b.find_last_not_of(" \t\r\n") + 1 - begin));
}

std::optional<bool> Bool(std::string_view text) {
    if (IsSameName("true", text))
        return true;
    if (IsSameName("false", text))
        return false;
    return std::nullopt;
}

} // namespace Core::To
