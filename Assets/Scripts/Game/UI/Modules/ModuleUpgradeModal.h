// The window in which the player upgrades a module part by part. The camera shows the room above it, with the chosen
// part in the light.
//
// Windows for particular kinds of modules carry this component beside one of their own, which listens to
// SelectedSubmodule and to the button.
#pragma once

#include "Game/UI/Modules/ResourceLimitWarning.h"
#include "engine/runtime/Geometry.h"
#include "engine/scene/Template.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Core {
class TradeButton;
}
namespace Engine {
class Button;
}
namespace Game::Controller {
class IParam;
class IParamsContainer;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class LocationsInfo;
class ModuleId;
class UnitId;
} // namespace Game::Data
namespace Game::View {
class CameraController;
class ModuleView;
} // namespace Game::View
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ModuleToggle;
class ModuleUI;
class ParamUI;
class SliderUI;
class StaffLimitWarning;

class ModuleUpgradeModal : public Engine::Component {
public:
    Engine::Button* CloseButton() const { return closeButton.Get(); }
    // None when the module has no parts.
    Korvane::Helpers::IReadOnlyReactive<View::ModuleView*>& SelectedSubmodule() { return selectedSubmodule; }
    Core::TradeButton* SubmoduleUpgradeButton() const { return submoduleUpgradeButton.Get(); }
    // The window begins with the first part of that kind and level. Call it right after the window was shown.
    void Highlight(Data::ModuleId* moduleId, int lvl);

    static void Describe(Engine::Description<ModuleUpgradeModal>& d);

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    void MakeToggles();
    ModuleToggle& FirstToSelect() const;
    void ShowLegend();
    void WatchStaff();
    void CheckCountStaff();

    void SetSubmodule(View::ModuleView* view);
    void LeaveSubmodule();
    void OnSubmoduleLevel();
    void OnModuleLevel();
    void Upgrade();

    void UpdateSubmoduleUI();
    void UpdateModuleUI();
    void UpdateProgress(bool isAnimated);
    void UpdateInteractableUI();
    bool IsShownFor(const Data::ParamId* param) const; // a part
    void ReserveLines() const;
    ParamUI& AddLine(Engine::SceneObject& place);

    Engine::Ref<Engine::Button> closeButton;
    Engine::Ref<ModuleUI> moduleUI; // of the module as a whole
    Engine::Ref<Engine::SceneObject> moduleEffectsPlace;
    Engine::Color moduleEffectsLabelColor;
    Engine::Ref<SliderUI> submodulesUpgradeProgress;
    Engine::Ref<Engine::SceneObject> hintLegendPlace;
    Engine::Ref<Engine::SceneObject> submoduleAreaEffectUI; // for parts that do something to whoever is near
    Engine::Template legendParamPrefab;                     // has a ParamLegendUI
    Engine::Template paramPrefab, moduleParamPrefab;        // have a ParamUI
    // The selected part.
    Engine::Ref<ModuleUI> submoduleUI;
    Engine::Ref<Engine::SceneObject> submoduleEffectsPlace;
    Engine::Ref<Engine::SceneObject> togglesPlace; // with the first toggle, of which the others are copies
    Engine::Ref<Core::TradeButton> submoduleUpgradeButton;
    Engine::Ref<Engine::SceneObject> maxLevelPanel;
    Engine::Ref<Korvane::Localization::LocalizeText> submoduleUpgradeLabel;
    std::string submoduleBuyFormat, submoduleUpgradeFormat; // keys of its texts
    std::vector<ResourceLimitWarning> limitWarnings;
    std::vector<Data::UnitId*> limitStaffWarningIds;
    Engine::Ref<StaffLimitWarning> limitStaffWarning;
    // The location's own parameters are shown for the module, all others for its part, and these the other way round.
    std::vector<Data::ParamId*> ignoreParams;
    std::vector<Data::ParamId*> ignoreShowParams; // not shown for parts
    Engine::Vector2 screenCenter{0.5f, 0.75f};    // where the chosen part stands in the picture, from the lower left

    // Injected.
    Engine::Scope* container = nullptr;
    Controller::IParamsContainer* paramsContainer = nullptr;
    const Data::LocationsInfo* locationsInfo = nullptr;
    View::ModuleView* moduleView = nullptr;
    View::CameraController* cameraController = nullptr;
    Controller::UnitsController* units = nullptr;

    Korvane::Helpers::ReactiveValue<View::ModuleView*> selectedSubmodule;
    Data::ModuleId* selectedModuleId = nullptr; // what Highlight asked for
    int selectedModuleLvl = -1;
    Data::UnitId* limitStaffId = nullptr;
    std::vector<ModuleToggle*> submoduleToggles;
    std::vector<Controller::IParam*> requirements; // whatever can allow or forbid the next upgrade of the part
};

} // namespace Game::UI
