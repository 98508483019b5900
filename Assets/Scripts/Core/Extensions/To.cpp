#include "Core/Extensions/To.h"

#include "engine/runtime/Letters.h"
#include "engine/runtime/Words.h"

namespace Core::To {

bool IsSameName(std::string_view a, std::string_view b) {
    const std::string_view name = Engine::Trimmed(b);
    return !name.empty() && Engine::ToLower(a) == Engine::ToLower(name);
}

std::optional<bool> Bool(std::string_view text) {
    if (IsSameName("true", text))
        return true;
    if (IsSameName("false", text))
        return false;
    return std::nullopt;
}

} // namespace Core::To
