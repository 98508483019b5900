/*
 * Lists the fields of a group's presentation that are authored as data; the entries in ids have a
 * Describe of their own, so a field added to either type must be listed in its own function.
 */
#include "Game/Data/Units/UnitsGroupInfo.h"

namespace Game::Data {

void UnitsGroupInfo::IdInfo::Describe(Engine::Description<IdInfo>& d) {
    d.Authored<&IdInfo::unit, &IdInfo::icon, &IdInfo::iconColor, &IdInfo::avatar, &IdInfo::templates,
               &IdInfo::exitHours>();
}

void UnitsGroupInfo::Describe(Engine::Description<UnitsGroupInfo>& d) {
    d.Authored<&UnitsGroupInfo::group, &UnitsGroupInfo::exitRequireUnit, &UnitsGroupInfo::icon,
               &UnitsGroupInfo::iconColor, &UnitsGroupInfo::avatar, &UnitsGroupInfo::ids, &UnitsGroupInfo::homeModule,
               &UnitsGroupInfo::influence, &UnitsGroupInfo::buttonLocalizationId>();
}

} // namespace Game::Data
