// Adds up what the player spends of the location's money.
#pragma once

#include "engine/scene/Component.h"

namespace Core {
class AnalyticsController;
}
namespace Game::Controller {
class LocationController;
}

namespace Game::View {

class MoneyParamAnalytics final : public Engine::Component {
public:
    static void Describe(Engine::Description<MoneyParamAnalytics>& d);

protected:
    void OnStart() override;

private:
    void OnMoney(double now);

    Core::AnalyticsController* analytics = nullptr;
    Controller::LocationController* location = nullptr;
    double before = 0;
};

} // namespace Game::View
