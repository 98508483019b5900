#include "Game/View/Units/UnitSelection.h"

#include "Core/Extensions/TransformExtensions.h"
#include "engine/scene/ModelView.h"

namespace Game::View {

void UnitSelection::OnCreate() {
    const Engine::SceneObject* const unit = Object().Parent();
    if (body || !unit)
        return;
    for (const Engine::SceneObject* const sibling : unit->Children())
        if (sibling != &Object() && !body)
            body = sibling->GetInChildren<Engine::ModelView>();
}

void UnitSelection::OnLateFrame() {
    if (!body)
        return;
    const Engine::Bounds bounds = body->GetBounds();
    const float scale = Core::GetXZ(bounds.extents).Length() / baseRadius;
    Object().SetPosition({bounds.center.x, 0, bounds.center.z});
    Object().SetLocalScale({scale, scale, scale});
}

void UnitSelection::Describe(Engine::Description<UnitSelection>& d) {
    d.Bases<Component>();
    d.Authored<&UnitSelection::body, &UnitSelection::baseRadius>();
}

} // namespace Game::View
