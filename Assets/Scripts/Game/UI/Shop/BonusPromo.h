// An offer of lasting boosts, such as a manager: it leaves when the player has them all.
#pragma once

#include "engine/scene/Component.h"

namespace Game::Controller {
class BonusesController;
}
namespace Game::Data {
class Bonus;
}

namespace Game::UI {

class BonusPromo final : public Engine::Component {
public:
    static void Describe(Engine::Description<BonusPromo>& d);

protected:
    void OnStart() override;

private:
    void UpdateState();

    std::vector<Data::Bonus*> bonusCategories;
    Controller::BonusesController* bonuses = nullptr;
};

} // namespace Game::UI
