#include "packages/persistence/NameUtility.h"

#include "engine/runtime/Words.h"

namespace Korvane::Persistence::NameUtility {

static constexpr std::string_view Word = "Slot";

std::string UnifyType(std::string_view typeName) {
    std::string name(typeName.substr(typeName.rfind('.') + 1));
    for (size_t at = name.find(Word); at != std::string::npos; at = name.find(Word, at))
        name.erase(at, Word.size());
    return name;
}

std::string UnifySlot(std::string_view typeName, std::string_view slotName) {
    return Engine::IsBlank(slotName) ? UnifyType(typeName) : std::string(slotName);
}

std::string GetFullName(std::string_view typeName, std::string_view slotName, char separator) {
    const std::string type = UnifyType(typeName);
    return slotName == type ? type : type + separator + std::string(slotName);
}

std::pair<std::string, std::string> SeparateFullName(const std::string& stem, char separator) {
    const size_t end = stem.find(separator);
    if (end == std::string::npos)
        return {stem, stem};
    return {stem.substr(0, end), stem.substr(end + 1)};
}

} // namespace Korvane::Persistence::NameUtility
