// A way that actors walk while they do something, with stops at the places that lie on it.
#pragma once

#include "Core/SceneTools/Curve.h"
#include "engine/scene/Component.h"

namespace Game::View {

class InteractablePlace;

class ActionPath final : public Engine::Component {
public:
    struct Waypoint {
        Engine::Vector3 position;
        Engine::Ref<InteractablePlace> interactable; // none where nothing is to be done
    };

    // In walking order.
    const std::vector<Waypoint>& Waypoints() const { return waypoints; }
    // How fast actors walk it.
    float TrackSpeed() const { return trackSpeed; }

    // "trackSpeed"; "waypointsCount": how many stops lie evenly along the way; "path": {"anchors": [paths of objects]}.
    static void Describe(Engine::Description<ActionPath>& d);

protected:
    void OnStart() override;

private:
    float trackSpeed = 0;
    int waypointsCount = 0;
    Core::Curve path;
    std::vector<Waypoint> waypoints;
};

} // namespace Game::View
