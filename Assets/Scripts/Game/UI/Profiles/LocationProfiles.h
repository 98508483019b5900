// The characters that players first meet in one location, as icons on its card.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Icon;
}
namespace Game::Data {
class LocationInfo;
class LocationsInfo;
class ProfilesInfo;
} // namespace Game::Data

namespace Game::UI {

class LocationProfiles final : public Engine::Component {
public:
    // "profileIconsPlace": the first icon. More of them are copied from it and stand beside it.
    static void Describe(Engine::Description<LocationProfiles>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Icon> profileIconsPlace;
    // Injected.
    const Data::LocationsInfo* locationsInfo = nullptr;
    const Data::LocationInfo* locationInfo = nullptr;
    const Data::ProfilesInfo* profilesInfo = nullptr;
};

} // namespace Game::UI
