// Lets the player build a module and raise its level. While nothing is built, it shows what the spot is waiting for:
// the player, other modules, or a research. It also gives the module the room that fingers hit.
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"

namespace Engine {
class Collider;
}
namespace Game::Controller {
class ResearchController;
}

namespace Game::View {

class ModuleView;

class UpgradableModule final : public Engine::Component {
public:
    enum class UpgradesType {
        Own = 1,     // it can be built, and that is all
        Upgrade = 2, // its level can be raised too
    };

    // "upgrades": "Own" or "Upgrade"; "vacantView": the template of a spot that can be built on; "preVacantView": of
    // one that still waits, may be left out; "isOwnSequential": whether it can be built before its elder sibling of the
    // same kind; "relatedModules": paths of modules that have to be there first.
    static void Describe(Engine::Description<UpgradableModule>& d);

    // Whether all that has to be there first is there: the player can build it, or have it invented.
    bool IsOffered() const { return isPreviousSiblingOwned && isRelatedModulesOwned; }

protected:
    void OnStart() override;

private:
    void WaitForResearch();
    void WaitForSibling();
    void OnRelatedModule();
    void OnUpgradeDuration(float remaining);
    void OnLevel();
    void ShowSpot(Engine::Ref<Engine::SceneObject>& spot, const Engine::Template& look, bool isShown);
    void SetTappable(bool isTappable);

    UpgradesType upgrades = UpgradesType::Upgrade;
    Engine::Template vacantTemplate, preVacantTemplate;
    bool isOwnSequential = false;
    std::vector<Engine::Ref<ModuleView>> relatedModules;

    Controller::ResearchController* researchController = nullptr;
    ModuleView* view = nullptr;
    Engine::Ref<Engine::SceneObject> vacantView, preVacantView;
    Engine::Ref<Engine::Collider> collider;
    // Once true, they stay so.
    bool isPreviousSiblingOwned = true, isRelatedModulesOwned = false, isResearched = true;
};

} // namespace Game::View
