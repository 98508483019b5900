#include "engine/scene/Component.h"

#include "engine/scene/Scene.h"
#include "engine/scene/TreeChanges.h"

#include <algorithm>
#include <typeindex>
#include <unordered_map>

namespace Engine {

// A class that doesn't override these isn't asked again.
void Component::OnPhysicsStep() {
    repeated &= ~PhysicsStep;
}
void Component::OnFrame() {
    repeated &= ~Frame;
}
void Component::OnLateFrame() {
    repeated &= ~LateFrame;
}

uint32_t Component::FindKind() const {
    static std::unordered_map<std::type_index, uint32_t> kinds;
    return kinds.try_emplace(typeid(*this), uint32_t(kinds.size() + 1)).first->second;
}

bool Component::IsActive() const {
    return isEnabled && object->IsActive();
}

void Component::SetEnabled(bool enabled) {
    if (std::exchange(isEnabled, enabled) != enabled && object && object->IsActive())
        TreeChanges::Add();
    if (isCreated)
        Scenes::Current().Refresh(*this);
}

void Component::Destroy() {
    if (isDestroyed)
        return;
    isDestroyed = true;
    TreeChanges::Add();
    auto& siblings = object->components;
    const auto self = std::ranges::find(siblings, this, &std::shared_ptr<Component>::get);
    Scenes::Current().deadComponents.push_back(std::move(*self));
    siblings.erase(self);
}

void Component::Describe(Description<Component>& d) {
    d.Both("enabled", &Component::isEnabled);
}

} // namespace Engine
