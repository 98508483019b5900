// The window of the areas that a location can invent.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Game::Controller {
class LocationController;
class ResearchController;
} // namespace Game::Controller

namespace Game::UI {

class ResearchAreaModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<ResearchAreaModal>& d);

protected:
    void OnStart() override;

private:
    Engine::Template researchAreaCard;
    Engine::Ref<Engine::SceneObject> cardParent;
    Controller::LocationController* location = nullptr;
    Controller::ResearchController* research = nullptr;
};

} // namespace Game::UI
