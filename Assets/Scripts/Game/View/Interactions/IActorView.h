// Who can act on things: a unit in the scene.
#pragma once

#include "engine/scene/SceneObject.h"

namespace Game::Controller {
class IParamsContainer;
}

namespace Game::View {

class IActorView {
public:
    virtual ~IActorView() = default;
    // Where it stands.
    virtual Engine::SceneObject& Object() const = 0;
    virtual Controller::IParamsContainer& Params() const = 0;
};

} // namespace Game::View
