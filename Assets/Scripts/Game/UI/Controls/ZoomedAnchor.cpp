/*
 * Scales a sign with the camera and multiplies its anchor's offset, as Follow recorded it, by the
 * same ratio.
 */
#include "Game/UI/Controls/ZoomedAnchor.h"

#include "Core/UI/Layout/WorldAnchor.h"

#include <algorithm>

namespace Game::UI {

void ZoomedAnchor::Follow(Core::WorldAnchor* anchor, Engine::SceneObject* target) {
    worldAnchor = anchor;
    if (!anchor)
        return;
    anchor->SetAnchor(target);
    canvasOffset = anchor->canvasOffset;
}

void ZoomedAnchor::Zoom(Engine::SceneObject& sign, float ratio, float share) {
    // The size stops at `share`, but the offset doesn't: a ratio of 2 doubles it.
    const float scale = std::clamp(ratio, 0.f, 1.f) * share;
    sign.SetLocalScale({scale, scale, 1});
    if (worldAnchor)
        worldAnchor->canvasOffset = canvasOffset * ratio;
}

} // namespace Game::UI
