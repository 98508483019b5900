// Counts what the player does on the merge board, and what he earns and spends there.
#pragma once

#include "engine/scene/Component.h"

namespace Core {
class IAnalyticsController;
}
namespace Game::Controller {
class LocationController;
class MergeController;
} // namespace Game::Controller

namespace Game::View {

class MergeAnalytics final : public Engine::Component {
public:
    static void Describe(Engine::Description<MergeAnalytics>& d);

protected:
    void OnStart() override;

private:
    Core::IAnalyticsController* analytics = nullptr;
    Controller::MergeController* merge = nullptr;
    Controller::LocationController* location = nullptr;
    double before = 0; // of the board's own money
};

} // namespace Game::View
