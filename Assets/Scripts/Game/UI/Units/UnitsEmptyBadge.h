// Calls the player when there is nobody of a kind of staff that could work here.
#pragma once

#include "Game/UI/Controls/Badge.h"

namespace Game::Controller {
class LocationController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class UnitInfo;
class UnitsGroup;
} // namespace Game::Data

namespace Game::UI {

class UnitsEmptyBadge final : public Badge {
public:
    // "group": whose kinds count.
    static void Describe(Engine::Description<UnitsEmptyBadge>& d);

protected:
    void OnStart() override;

private:
    void CheckUnits();

    Data::UnitsGroup* group = nullptr;
    Controller::LocationController* location = nullptr; // injected
    Controller::UnitsController* units = nullptr;       // injected
    std::vector<std::shared_ptr<Data::UnitInfo>> unitInfos;
};

} // namespace Game::UI
