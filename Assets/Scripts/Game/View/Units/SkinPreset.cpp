#include "Game/View/Units/SkinPreset.h"

namespace Game::View {

void SkinPreset::Apply() const {
    for (const auto& detail : details)
        if (detail)
            detail->Apply();
}

void SkinPreset::Discard() const {
    for (const auto& detail : details)
        if (detail)
            detail->Discard();
}

void SkinPreset::Describe(Engine::Description<SkinPreset>& d) {
    d.Authored<&SkinPreset::id, &SkinPreset::details>();
}

void SkinGameObject::Apply() {
    if (!target)
        return;
    wasActive = target->IsSwitchedOn();
    target->SetActive(activate);
}

void SkinGameObject::Discard() {
    if (target)
        target->SetActive(wasActive);
}

void SkinGameObject::Describe(Engine::Description<SkinGameObject>& d) {
    d.Bases<ISkinDetail>();
    d.Authored<&SkinGameObject::target, &SkinGameObject::activate>();
}

void SkinSkinnedMesh::Apply() {
    if (!target)
        return;
    oldMesh = target->Model();
    target->SetModel(mesh);
}

void SkinSkinnedMesh::Discard() {
    if (target && oldMesh)
        target->SetModel(*oldMesh);
}

void SkinSkinnedMesh::Describe(Engine::Description<SkinSkinnedMesh>& d) {
    d.Bases<ISkinDetail>();
    d.Authored<&SkinSkinnedMesh::target, &SkinSkinnedMesh::mesh>();
}

} // namespace Game::View
