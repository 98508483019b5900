// Lets somebody in the scene know that a gift waits: sets "Action" of the animator on its object.
#pragma once

#include "engine/scene/Component.h"

namespace Game::Controller {
class GiftController;
}

namespace Game::View {

class DirectorAnimatorController final : public Engine::Component {
public:
    static void Describe(Engine::Description<DirectorAnimatorController>& d);

protected:
    void OnCreate() override;

private:
    Controller::GiftController* giftController = nullptr;
};

} // namespace Game::View
