// The window of the areas that a location can invent.
#pragma once

#include "Game/Data/Ids/Descriptors.h"
#include "engine/runtime/OrderedMap.h"
#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Engine {
class Button;
}
namespace Game::Controller {
class LocationController;
class ResearchController;
} // namespace Game::Controller

namespace Game::UI {

class ResearchAreaCard;

class ResearchAreaModal final : public Engine::Component {
public:
    // By the module that an area adds.
    const Engine::OrderedMap<Data::ModuleDescriptor, ResearchAreaCard*>& Cards() const { return cards; }
    Engine::Button* CloseButton() const { return closeButton.Get(); }

    static void Describe(Engine::Description<ResearchAreaModal>& d);

protected:
    void OnStart() override;

private:
    Engine::Template researchAreaCard;
    Engine::Ref<Engine::SceneObject> cardParent;
    Engine::Ref<Engine::Button> closeButton;
    Controller::LocationController* location = nullptr;
    Controller::ResearchController* research = nullptr;
    Engine::OrderedMap<Data::ModuleDescriptor, ResearchAreaCard*> cards;
};

} // namespace Game::UI
