// A kind of module with its piece of floor: what placed modules and decorated spots have in common.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/View/IBounded.h"
#include "engine/canvas/Pointers.h"
#include "engine/scene/Component.h"

namespace Game::View {

enum class Space { World, Self };

class ModuleViewEntity : public Engine::Component, public IBounded, public Engine::PointerListener {
public:
    Data::ModuleId* Id() const { return id; }
    // A flat box that stands on the floor.
    Engine::Bounds LocalBounds() const override;
    // Somewhere on its floor where units can get to.
    Engine::Vector3 GetFreeFloorPoint(Space space = Space::World) const;

    // "id": a kind of module; "rect": its floor as [x, z, width, depth] within the object.
    static void Describe(Engine::Description<ModuleViewEntity>& d);

protected:
    ModuleViewEntity() : PointerListener(Engine::PointerKind::Click) {}

private:
    Data::ModuleId* id = nullptr;
    Engine::Rect rect;
};

} // namespace Game::View
