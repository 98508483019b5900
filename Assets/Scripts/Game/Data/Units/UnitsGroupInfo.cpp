#include "Game/Data/Units/UnitsGroupInfo.h"

namespace Game::Data {

void UnitsGroupInfo::IdInfo::Describe(Engine::Description<IdInfo>& d) {
    d.Authored("unit", &IdInfo::unit);
    d.Authored("icon", &IdInfo::icon);
    d.Authored("iconColor", &IdInfo::iconColor);
    d.Authored("avatar", &IdInfo::avatar);
    d.Authored("templates", &IdInfo::templates);
}

void UnitsGroupInfo::Describe(Engine::Description<UnitsGroupInfo>& d) {
    d.Authored("group", &UnitsGroupInfo::group);
    d.Authored("exitRequireUnit", &UnitsGroupInfo::exitRequireUnit);
    d.Authored("icon", &UnitsGroupInfo::icon);
    d.Authored("iconColor", &UnitsGroupInfo::iconColor);
    d.Authored("avatar", &UnitsGroupInfo::avatar);
    d.Authored("ids", &UnitsGroupInfo::ids);
    d.Authored("homeModule", &UnitsGroupInfo::homeModule);
    d.Authored("influence", &UnitsGroupInfo::influence);
    d.Authored("buttonLocalizationId", &UnitsGroupInfo::buttonLocalizationId);
}

} // namespace Game::Data
