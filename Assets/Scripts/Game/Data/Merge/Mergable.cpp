/*
 * Translates between a thing's kind and level and the texts that stand for it: icons, description
 * keys and descriptors such as "Sock_3".
 */
#include "Game/Data/Merge/Mergable.h"

#include "Core/Extensions/To.h"

namespace Game::Data {

std::string MergableId::Get(int level) const {
    return HasLevel(level) ? color[size_t(level) - 1] : "";
}

std::string MergableId::LevelDescriptionKey(int level) const {
    return ToLocalizationDescriptionId() + "_" + std::to_string(level);
}

void MergableId::Describe(Engine::Description<MergableId>& d) {
    Entry::Describe(d);
    d.Authored<&MergableId::color>();
}

// Splits at the first underscore. Without one the whole text is the name and index stays 0, as it
// does when no number follows.
MergableDescriptor::MergableDescriptor(std::string_view text)
    : id(MergableIds::TryGet(text.substr(0, text.find('_')))) {
    if (const size_t end = text.find('_'); end != text.npos)
        index = Core::To::Int(text.substr(end + 1)).value_or(0);
}

std::string MergableDescriptor::ToString() const {
    const std::string name = id ? id->Name() : "";
    return index <= 0 ? name : name + "_" + std::to_string(index);
}

} // namespace Game::Data
