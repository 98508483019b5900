// Tells the analytics who is hired and dismissed, and what the location earns then.
#pragma once

#include "engine/scene/Component.h"

namespace Game::Controller {
class AnalyticsController;
class UnitController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class ParamId;
class UnitsGroup;
} // namespace Game::Data

namespace Game::View {

class UnitsStaffChangeAnalytics final : public Engine::Component {
public:
    static void Describe(Engine::Description<UnitsStaffChangeAnalytics>& d);

protected:
    void OnStart() override;

private:
    bool IsCounted(const Controller::UnitController& unit) const;

    std::vector<Data::UnitsGroup*> group; // those of a group below them don't count
    Data::ParamId* paramId = nullptr;     // what is told as the income
    Controller::UnitsController* unitsController = nullptr;
    Controller::AnalyticsController* analyticsController = nullptr;
};

} // namespace Game::View
