// Who can act on things: a unit in the scene.
#pragma once

#include "engine/scene/SceneObject.h"

namespace Game::Controller {
class IParamsContainer;
class UnitController;
} // namespace Game::Controller

namespace Game::View {

class IActorView {
public:
    virtual ~IActorView() = default;
    // Where it stands.
    virtual Engine::SceneObject& Object() const = 0;
    // What it needs and can do.
    virtual Controller::IParamsContainer& Params() const = 0;
    // None when it is no unit.
    Controller::UnitController* Unit() const;
};

} // namespace Game::View
