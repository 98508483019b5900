// What the window of the guards' quarter shows beside its upgrades: who would win a brawl today, and what the chosen
// part makes of a guard. Stands beside a ModuleUpgradeModal.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

#include <vector>

namespace Engine {
class Slider;
}
namespace Game::Controller {
class IParamIdsContainer;
class UnitController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class ParamId;
class UnitId;
class UnitsGroup;
} // namespace Game::Data
namespace Game::View {
class ModuleView;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ModuleUpgradeModal;

class QuarterModal final : public Engine::Component {
public:
    // "powerSlider" shows the guards' share of all hit points; below it stands a "badgePrefab", with an icon, for each
    // of the "guestsGroups" at its share of the strength.
    static void Describe(Engine::Description<QuarterModal>& d);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    using Units = std::vector<Controller::UnitController*>;

    static double GetSummaryFor(const Data::ParamId* param, const Units& of);
    // Those who belong to the location: others are about to come, or to leave.
    Units Present(Units of) const;
    void UpdateStats();
    void OnUnitPersisted(Controller::UnitController* unit);
    void UpdatePowers(double seconds);
    void UpdateBadges(const Units& guards);

    Data::ParamId *hpParam = nullptr, *damageParam = nullptr;
    Engine::Ref<Engine::Slider> powerSlider;
    Engine::Template badgePrefab;
    Engine::Ref<Engine::SceneObject> badgesPlace;
    Data::UnitId* guardId = nullptr;
    Engine::Ref<Korvane::Localization::LocalizeText> guardsLabel, guestsLabel;
    std::vector<Data::UnitsGroup*> guestsGroups;
    Engine::Ref<Engine::SceneObject> statsPlace;
    Engine::Color baseStatColor;
    Engine::Template paramPrefab; // has a ParamUI
    // Injected.
    Engine::Scope* container = nullptr;
    Controller::UnitsController* units = nullptr;
    View::ModuleView* moduleView = nullptr;
    Controller::IParamIdsContainer* boostParamIdsProvider = nullptr; // or the module's own

    ModuleUpgradeModal* upgradeModal = nullptr;
};

} // namespace Game::UI
