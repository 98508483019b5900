/*
 * Lists the authored fields of decorations, their collections and groups, and builds the text key
 * for the type of a collection.
 */
#include "Game/Data/Decorations/DecorationIds.h"

namespace Game::Data {

std::string DecorationCollection::LocalizeTypeKey() const {
    return LocalizationPrefix() + "_" + std::string(Engine::EnumName(type));
}

void DecorationInfo::Describe(Engine::Description<DecorationInfo>& d) {
    d.Authored<&DecorationInfo::id, &DecorationInfo::icon>();
}

void DecorationCollection::Describe(Engine::Description<DecorationCollection>& d) {
    // Adds the fields of the base; without this call they would be missing from the description.
    Entry::Describe(d);
    d.Authored<&DecorationCollection::type, &DecorationCollection::icon, &DecorationCollection::decorsInfo>();
}

void DecorationGroup::Describe(Engine::Description<DecorationGroup>& d) {
    Entry::Describe(d);
    d.Authored<&DecorationGroup::icon>();
}

} // namespace Game::Data
