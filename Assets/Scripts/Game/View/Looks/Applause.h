// Those who are near and have time come into a room that was just built, and cheer.
//
//     "Applause": {"place": "Applause"}
#pragma once

#include "engine/scene/References.h"

namespace Game::View {

class InteractablePlace;
class UnitsView;
class UnitView;

class Applause final : public Engine::Component {
public:
    void Invite();

    // "place": what they do there, and where. Nobody does it at other times.
    static void Describe(Engine::Description<Applause>& d);

protected:
    void OnCreate() override;

private:
    Engine::Task<> InviteAsync(Engine::CancellationToken);
    void Hurry(UnitView& unit) const;
    float DistanceOf(const UnitView& unit) const;
    // Onto the floor between the furniture.
    void FindSpots() const;
    std::vector<UnitView*> WhoIsFree() const; // the nearest first

    Engine::Ref<InteractablePlace> place;
    UnitsView* unitsView = nullptr; // injected
    Engine::CancellationSource invitation{Lifetime()};
};

} // namespace Game::View
