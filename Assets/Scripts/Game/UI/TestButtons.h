// What testers can do in their panel: see other locations, get rich, let hours pass, be asked for a review.
#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace Core {
class TradeController;
}
namespace Game::Controller {
class LocationsController;
}
namespace Game::Data {
class LocationId;
class ScheduleInfo;
} // namespace Game::Data

namespace Game::UI {

class TestButtons final : public Engine::Component {
public:
    static void Describe(Engine::Description<TestButtons>& d);

protected:
    void OnStart() override;

private:
    // A button that does nothing before the game's logic is there.
    template <class Action>
    void Add(const std::string& tab, const std::string& title, Action action);
    void Visit(Data::LocationId& id);
    Engine::Task<> PassHours(double hours, Engine::CancellationToken);

    Controller::LocationsController* locations = nullptr;
    Core::TradeController* trade = nullptr;
    Data::ScheduleInfo* schedule = nullptr;
    Engine::CancellationSource passing{Lifetime()};
};

} // namespace Game::UI
