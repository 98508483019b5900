#include "packages/persistence/NameUtility.h"

#include "engine/runtime/Words.h"

namespace Korvane::Persistence::NameUtility {

namespace {

constexpr std::string_view Word = "Slot";
constexpr char Separator = '_';

} // namespace

std::string UnifyType(std::string_view typeName) {
    std::string name(typeName.substr(typeName.rfind('.') + 1));
    for (size_t at = name.find(Word); at != std::string::npos; at = name.find(Word, at))
        name.erase(at, Word.size());
    return name;
}

std::string UnifySlot(std::string_view typeName, std::string_view slotName) {
    return Engine::IsBlank(slotName) ? UnifyType(typeName) : std::string(slotName);
}

std::string GetFullName(std::string_view typeName, std::string_view slotName) {
    const std::string type = UnifyType(typeName);
    return slotName == type ? type : type + Separator + std::string(slotName);
}

std::pair<std::string, std::string> SeparateFullName(const std::string& stem) {
    const size_t separator = stem.find(Separator);
    if (separator == std::string::npos)
        return {stem, stem};
    return {stem.substr(0, separator), stem.substr(separator + 1)};
}

} // namespace Korvane::Persistence::NameUtility
