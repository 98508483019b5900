// The window in which the player devotes a room to something, improves that, or thinks better of it.
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

#include <map>

namespace Core {
class ModalsController;
class TradeButton;
} // namespace Core
namespace Engine {
class Button;
class Icon;
class ToggleGroup;
} // namespace Engine
namespace Game::Data {
class LocationsInfo;
class ParamInfo;
class ParamsInfo;
class SpecializationId;
class StyleInfo;
} // namespace Game::Data
namespace Game::View {
class ModuleSpecializations;
class ModuleView;
} // namespace Game::View
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class SpecializationCard;

class SpecializationModal final : public Engine::Component {
public:
    // Also when the window has only just been shown. One without a card changes nothing.
    void Select(const Data::SpecializationId* id) { SelectCard(id).Forget(); }

    // "cardPrefab" has a SpecializationCard. "selectedUI" tells about the selected one; it and the other objects are
    // seen when they apply, and each may be left out. "buyId" and "upgradeId" are captions of the button.
    static void Describe(Engine::Description<SpecializationModal>& d);

protected:
    void OnStart() override;

private:
    Engine::Task<> SelectCard(const Data::SpecializationId* id);
    void MakeCards();
    void Upgrade();
    void UpdateView();
    void UpdateDetails();
    void UpdateActions();
    // Whether the room has another one than that which is selected.
    bool IsLocked() const;
    std::string BonusText() const;
    std::string BonusText(const Data::ParamInfo& param) const;

    Engine::Ref<Engine::ToggleGroup> cardsGroup;
    Engine::Template cardPrefab;
    Engine::Ref<Engine::SceneObject> cardsPlace;
    Engine::Ref<Engine::SceneObject> selectedUI, selectedLockUI, selectedLevelUI;
    Engine::Ref<Korvane::Localization::LocalizeText> selectedLevelLabel, selectedName, selectedDescription,
        selectedBonusLabel;
    Engine::Ref<Engine::Icon> selectedIcon;
    Engine::Ref<Engine::Button> resetButton;
    Engine::Ref<Engine::SceneObject> upgradeUI, maxUI, lockUI;
    Engine::Ref<Core::TradeButton> upgradeButton;
    Engine::Ref<Korvane::Localization::LocalizeText> upgradeLabel;
    std::string buyId, upgradeId;
    // Injected.
    View::ModuleSpecializations* specializations = nullptr;
    Core::ModalsController* modals = nullptr;
    const Data::LocationsInfo* locationsInfo = nullptr;
    const Data::ParamsInfo* params = nullptr;
    const Data::StyleInfo* style = nullptr;
    Engine::Scope* container = nullptr;

    std::map<const Data::SpecializationId*, SpecializationCard*> cards;
    // None until the player or the room has chosen.
    Data::SpecializationId* selectedId = nullptr;
    View::ModuleView* selectedView = nullptr;
};

} // namespace Game::UI
