// A thing in the location that shows itself once the player has a bonus.
#pragma once

#include "engine/scene/Component.h"

namespace Game::Controller {
class BonusesController;
class IBonusController;
} // namespace Game::Controller
namespace Game::Data {
class Bonus;
}

namespace Game::View {

class BonusView final : public Engine::Component {
public:
    static void Describe(Engine::Description<BonusView>& d);

protected:
    void OnStart() override;

private:
    void Show(Controller::IBonusController* controller);

    Data::Bonus* bonus = nullptr;
    Controller::BonusesController* bonuses = nullptr;
};

} // namespace Game::View
