#include "Game/View/Modules/ModuleVacantView.h"

namespace Game::View {

void ModuleVacantView::OnCreate() {
    const Engine::Vector3 scale = Object().Scale();
    const auto unmirrored = [](float part) { return part < 0 ? -1.f : 1.f; };
    Object().SetLocalScale({unmirrored(scale.x), unmirrored(scale.y), unmirrored(scale.z)});
    Object().SetRotation(Engine::Quaternion::Turn(worldRotation));
}

void ModuleVacantView::Describe(Engine::Description<ModuleVacantView>& d) {
    d.Bases<Component>();
    d.Authored("worldRotation", &ModuleVacantView::worldRotation);
}

} // namespace Game::View
