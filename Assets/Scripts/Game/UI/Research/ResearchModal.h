// The window of the inventors: a card for each group of researches that the location has. While nobody is there to
// research, it says who is missing. While one group is worked on, only that one can be opened.
#pragma once

#include "engine/runtime/OrderedMap.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Core {
class CanvasModal;
class ModalsController;
} // namespace Core
namespace Engine {
class Button;
}
namespace Game::Controller {
class LocationController;
class ResearchController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class ResearchGroup;
class UnitId;
} // namespace Game::Data

namespace Game::UI {

class ResearchCard;
class StaffLimitWarning;

class ResearchModal final : public Engine::Component {
public:
    const Engine::OrderedMap<const Data::ResearchGroup*, ResearchCard*>& Cards() const { return cards; }
    Engine::Button* CloseButton() const { return closeButton.Get(); }

    static void Describe(Engine::Description<ResearchModal>& d);

protected:
    void OnStart() override;

private:
    void OnGroupShown(Core::CanvasModal* groupModal);
    void UpdateCards();

    Engine::Template researchCard;
    Engine::Ref<Engine::SceneObject> cardParent;
    Engine::Ref<Engine::SceneObject> researchWorkBadge; // something is being researched
    Data::UnitId* unitId = nullptr;                     // who researches
    Engine::Ref<StaffLimitWarning> limitStaffWarning;
    Engine::Ref<Engine::Button> closeButton;
    // Injected.
    Engine::Scope* container = nullptr;
    Core::ModalsController* modals = nullptr;
    Controller::LocationController* location = nullptr;
    Controller::ResearchController* research = nullptr;
    Controller::UnitsController* units = nullptr;

    Engine::OrderedMap<const Data::ResearchGroup*, ResearchCard*> cards;
};

} // namespace Game::UI
