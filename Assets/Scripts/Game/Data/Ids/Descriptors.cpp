/*
 * Converts the save keys of modules and units between text and an id with an index, and hashes
 * them. Reading splits the text and looks the name up; writing joins a module's parts again or
 * gives back the text that was kept. Hashes lean on the id where there is one and on the text
 * otherwise.
 */
#include "Game/Data/Ids/Descriptors.h"

#include "Core/Extensions/To.h"
#include "engine/runtime/Words.h"

#include <limits>

namespace Game::Data {

// Only the first "_" divides: "Bed_2" is the third bed, but "Bed_2_3" the first, since "2_3" is no number.
template <class TDescriptor, class TIds>
static void Split(TDescriptor& descriptor, std::string_view text) {
    const size_t end = text.find('_');
    // Without an underscore end is npos, and substr then takes the whole text.
    descriptor.id = TIds::TryGet(text.substr(0, end));
    descriptor.index = end == std::string_view::npos ? 0 : Core::To::Int(text.substr(end + 1)).value_or(0);
}

// Index 0 gives "Bed", 2 gives "Bed_2". A module read from "Bed_0" is thus written as "Bed".
static std::string Join(const std::string& name, int index) {
    return index <= 0 ? name : name + "_" + std::to_string(index);
}

ModuleDescriptor::ModuleDescriptor(std::string_view text) {
    Split<ModuleDescriptor, ModuleIds>(*this, text);
    // Kept only without an id: equality compares this text too, and must not depend on how a known
    // module was spelled.
    if (!id)
        unknown = text;
}

std::string ModuleDescriptor::ToString() const {
    return id ? Join(id->Name(), index) : unknown;
}

UnitDescriptor::UnitDescriptor(UnitId* id, int index)
    : id(id), index(index), description(id ? Join(id->Name(), index) : "") {}

UnitDescriptor::UnitDescriptor(std::string_view text) : description(text) {
    // The lowest index keeps a blank key unequal to a default one, whose index is 0.
    if (Engine::IsBlank(text))
        index = std::numeric_limits<int>::min();
    else
        Split<UnitDescriptor, UnitIds>(*this, text);
}

Engine::Json WriteValue(const ModuleDescriptor& descriptor) {
    return descriptor.ToString();
}
Engine::Json WriteValue(const UnitDescriptor& descriptor) {
    return descriptor.ToString();
}
void ReadValue(ModuleDescriptor& descriptor, const Engine::Json& json) {
    descriptor = ModuleDescriptor(json.AsText());
}
void ReadValue(UnitDescriptor& descriptor, const Engine::Json& json) {
    descriptor = UnitDescriptor(json.AsText());
}

} // namespace Game::Data

using namespace Game::Data;

// Equal keys must hash alike, so with an id the text stays out: "Guest" and "Guest_0" are equal
// units. Without an id the index is left out, which can only add collisions.
static size_t Mix(const void* id, int index, const std::string& textWithoutId) {
    return id ? std::hash<const void*>()(id) * 31 + size_t(index) : std::hash<std::string>()(textWithoutId);
}
size_t std::hash<ModuleDescriptor>::operator()(const ModuleDescriptor& key) const {
    return Mix(key.id, key.index, key.unknown);
}
size_t std::hash<UnitDescriptor>::operator()(const UnitDescriptor& key) const {
    return Mix(key.id, key.index, key.ToString());
}
