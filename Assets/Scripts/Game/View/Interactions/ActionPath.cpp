/*
 * Builds the stops along a curve once, at the start, from evenly spaced points and the places
 * among the object's children.
 */
#include "Game/View/Interactions/ActionPath.h"

#include "Game/View/Interactions/InteractablePlace.h"

#include <map>

namespace Game::View {

void ActionPath::OnStart() {
    // Sorts the stops by where they lie on the curve and keeps those that share a spot. A count of
    // 4 gives even stops at 0, 0.25, 0.5 and 0.75, none at the end.
    std::multimap<float, InteractablePlace*> stops;
    for (int i = 0; i < waypointsCount; i++)
        stops.emplace(float(i) / float(waypointsCount), nullptr);
    for (auto* const place : Object().GetAllInChildren<InteractablePlace>())
        stops.emplace(path.GetNearestPoint(place->Object().Position()).t, place);
    for (const auto& [t, place] : stops)
        waypoints.push_back({path.At(t), place});
}

void ActionPath::Describe(Engine::Description<ActionPath>& d) {
    d.Bases<Component>();
    d.Authored<&ActionPath::trackSpeed, &ActionPath::waypointsCount, &ActionPath::path>();
}

} // namespace Game::View
