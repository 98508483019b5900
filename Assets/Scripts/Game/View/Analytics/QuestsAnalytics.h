// Counts the quests and chests of the day that the player has finished.
#pragma once

#include "engine/scene/Component.h"

namespace Core {
class IAnalyticsController;
}
namespace Game::Controller {
class QuestsController;
}

namespace Game::View {

class QuestsAnalytics final : public Engine::Component {
public:
    static void Describe(Engine::Description<QuestsAnalytics>& d);

protected:
    void OnStart() override;

private:
    Core::IAnalyticsController* analytics = nullptr;
    Controller::QuestsController* quests = nullptr;
};

} // namespace Game::View
