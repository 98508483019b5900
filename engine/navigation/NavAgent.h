// Walks its object over the navigation mesh. It arrives exactly where it was sent, or as near as one can get; nobody is
// ever pushed off his way. Only the drawn body steps aside a little for others.
#pragma once

#include "engine/navigation/NavMesh.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

class Navigation;

class NavAgent : public Component {
public:
    float speed = 2;            // metres a second
    float acceleration = 8;     // metres a second, each second
    float angularSpeed = 540;   // degrees a second
    float radius = 0.25f;       // how much room others leave around it
    float stoppingDistance = 0; // it has arrived when no more than this is left of its way
    // Switched off while others place the object.
    bool movesObject = true, turnsObject = true;
    // The part that leans aside while walking, if there is one. Nobody else may move it.
    Ref<SceneObject> body;

    // Sets out in the next frame. Until then the path is pending, even if it already stands there. While it is switched
    // off it stays where it is.
    void Go(Vector3 destination);
    // Takes a way that was found before.
    void Follow(NavPath path);
    void Stop();
    // Stands still for so long before it goes on, wherever it is sent meanwhile.
    void Pause(float seconds) { pause = seconds; }
    bool IsPaused() const { return pause > 0; }
    // Stands there at once, without a path.
    void Warp(Vector3 position);

    // Where it was sent last.
    Vector3 Destination() const { return destination; }
    bool IsPathPending() const { return isPending; }
    bool HasPath() const { return next < path.corners.size(); }
    // False when the last way ended short of the destination because nothing leads there.
    bool ReachesDestination() const { return path.complete; }
    // Along the way; 0 without a path.
    float RemainingDistance() const;
    // How often it still turns, its arrival included.
    size_t CornersLeft() const { return path.corners.size() - next; }
    // The rest of the way, from where it stands.
    NavPath Path() const;
    // The way from where it stands. No corners when there is no floor at all.
    NavPath FindPath(Vector3 to) const;

    // Where it is, also while it doesn't move its object.
    Vector3 Position() const;
    Vector3 Velocity() const { return velocity; }

    static void Describe(Description<NavAgent>& d);

protected:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class Navigation;

    void Step(float seconds);
    void Walk(float distance);
    // Towards the next corner. Gives the degrees that are left.
    float Turn(float seconds);
    void Lean(float seconds);

    Ref<Navigation> navigation; // may end before the scenes do
    Vector3 position, destination, velocity;
    NavPath path;
    size_t next = 0;  // the corner it walks to
    float behind = 0; // the length of the way behind that corner
    float pace = 0;   // metres a second along the way
    float pause = 0;  // seconds left
    float wantedLean = 0, lean = 0;
    Vector3 bodyPlace; // without leaning
    uint64_t sentInFrame = 0;
    bool isPending = false;
    bool isTurned = false; // looks where it goes
};

} // namespace Engine
