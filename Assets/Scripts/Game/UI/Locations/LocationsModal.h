// The map: a card for each place that players can run, and how many heroes they have sent home rested in all of them.
#pragma once

#include "Game/UI/Locations/ExitsCount.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Game::Controller {
class LocationsController;
}
namespace Game::Data {
class UnitsGroup;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class LocationsModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<LocationsModal>& d);

protected:
    void OnStart() override;

private:
    void UpdateExitsCount();

    Engine::Ref<Korvane::Localization::LocalizeText> statisticsLabel; // its argument 0 is the number of heroes
    Data::UnitsGroup* unitsGroup = nullptr;                           // those who are counted
    Engine::Template locationPrefab;
    Engine::Ref<Engine::SceneObject> locationsPlace;
    // Injected.
    Engine::Scope* container = nullptr;
    Controller::LocationsController* locations = nullptr;

    ExitsCount exits;
};

} // namespace Game::UI
