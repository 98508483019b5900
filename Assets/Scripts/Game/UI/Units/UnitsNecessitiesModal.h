// The window that tells how everybody is: how near a brawl is, what each group of units needs, and how many of them are
// there.
#pragma once

#include "engine/scene/Template.h"

namespace Engine {
class Slider;
}
namespace Game::Controller {
class BattlesController;
class IParam;
class NecessitiesController;
class UnitGroupsController;
} // namespace Game::Controller
namespace Game::Data {
class UnitsGroup;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ParamUI;

class UnitsNecessitiesModal final : public Engine::Component {
public:
    // "totalNecessity": empty while all is well, full when a group is ready to brawl; "dangerIcon" shakes before that;
    // "unitsNecessitiesPanel": the template for a group, in "panelsPlace"; "capacityGroup" is counted in
    // "capacityLabel", and those of it who have left in "exitsLabel". The icon and the labels may be left out.
    static void Describe(Engine::Description<UnitsNecessitiesModal>& d);

protected:
    void OnStart() override;

private:
    void UpdateGeneralNecessity();
    void UpdateCapacity();
    void UpdateExits(double count);

    Engine::Ref<Engine::Slider> totalNecessity;
    Engine::Ref<Engine::SceneObject> dangerIcon, panelsPlace;
    Engine::Template unitsNecessitiesPanel;
    Data::UnitsGroup* capacityGroup = nullptr;
    Engine::Ref<Korvane::Localization::LocalizeText> capacityLabel;
    Engine::Ref<ParamUI> exitsLabel;
    // Injected.
    Controller::NecessitiesController* necessities = nullptr;
    Controller::BattlesController* battles = nullptr;
    Controller::UnitGroupsController* groups = nullptr;
};

} // namespace Game::UI
