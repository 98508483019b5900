// The builder who belongs to a building site: at work as long as the site stands, so that every construction goes on
// even when nobody else comes to help.
#pragma once

#include "Game/View/Interactions/IActorView.h"
#include "engine/scene/Component.h"

#include <memory>

namespace Game::View {

class IAction;

class SiteBuilder final : public Engine::Component, public IActorView {
public:
    Engine::SceneObject& Object() const override { return Component::Object(); }
    Controller::IParamsContainer& Params() const override { return *params; }

    static void Describe(Engine::Description<SiteBuilder>& d);

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    Controller::IParamsContainer* params = nullptr; // injected
    std::shared_ptr<IAction> construction;
};

} // namespace Game::View
