// Looks whether people can live in the open location, and names in the log what would otherwise fail without a word: a
// bed that nobody can reach, a boat that never says that it is there. What isn't built yet is looked at when the
// location opens the next time.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/scene/Component.h"

namespace Engine {
class Complaints;
}

namespace Game::View {

class LocationView;

class LocationCheck final : public Engine::Component {
public:
    // What is wrong at the moment, a line for each mistake.
    std::vector<std::string> Mistakes() const;

    // "sleepParamId": what people get wherever they can sleep.
    static void Describe(Engine::Description<LocationCheck>& d);

protected:
    void OnStart() override;

private:
    Engine::Task<> TellAsync();
    void CheckPlaces(Engine::Complaints& complaints) const;
    void CheckQueues(Engine::Complaints& complaints) const;
    void CheckUnits(Engine::Complaints& complaints) const;
    void CheckHomes(Engine::Complaints& complaints) const;
    void CheckDeliveries(Engine::Complaints& complaints) const;
    void CheckModules(Engine::Complaints& complaints) const;
    int CountBeds() const;

    Data::ParamId* sleepParamId = nullptr;
    LocationView* locationView = nullptr; // injected
};

} // namespace Game::View
