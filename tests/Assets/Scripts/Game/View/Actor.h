// Somebody who stands in the scene and does what the test says: a unit, if that is what he is given.
#pragma once

#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/View/Interactions/IActorView.h"

#include <stdexcept>

struct Actor : Game::View::IActorView {
    explicit Actor(Engine::SceneObject& object, Game::Controller::IParamsContainer* params = nullptr)
        : object(object), params(params) {}
    Engine::SceneObject& Object() const override { return object; }
    Game::Controller::IParamsContainer& Params() const override {
        if (!params)
            throw std::logic_error("Nobody asks in these tests.");
        return *params;
    }

    Engine::SceneObject& object;
    Game::Controller::IParamsContainer* params;
};
