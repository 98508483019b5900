// What the navigation mesh is baked from. Switching one of these on or off, with its object or alone, bakes it anew;
// moving it does not.
#pragma once

#include "engine/navigation/NavMesh.h"
#include "engine/scene/Component.h"

namespace Engine {

class Navigation;

class NavArea : public Component {
public:
    std::vector<NavBox> boxes; // within the object

    std::vector<NavBox> BoxesInWorld() const;

    static void Describe(Description<NavArea>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Ref<Navigation> navigation; // may end before the scenes do
};

// Floors: units walk on top of the boxes.
class NavSurface : public NavArea {
public:
    static void Describe(Description<NavSurface>& d);
};

// Walls and furniture. Doors between them should be 1.2 m wide.
class NavObstacle : public NavArea {
public:
    static void Describe(Description<NavObstacle>& d);
};

} // namespace Engine
