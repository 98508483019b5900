#include "Core/UI/Layout/AspectRatioFitterSprite.h"

#include "engine/canvas/Icon.h"

namespace Core {

using namespace Engine;

// The pictures of all icons are square so far.
float AspectRatioFitterSprite::AspectRatio() const {
    const float height = graphics ? graphics->Wants(Axis::Y, {}) : 0;
    return height > 0 ? graphics->Wants(Axis::X, {}) / height : 1;
}

bool AspectRatioFitterSprite::IsAspectModeValid() const {
    return Area().Parent() || (mode != AspectMode::FitInParent && mode != AspectMode::EnvelopeParent);
}

void AspectRatioFitterSprite::OnEnable() {
    Area().OnResize.AddListener(this, &AspectRatioFitterSprite::Fit);
    Fit();
}

void AspectRatioFitterSprite::Fit() {
    if (!graphics)
        return SetEnabled(false);
    Rectangle& area = Area();
    const Rectangle* const parent = area.Parent();
    if (!parent)
        return;
    const float ratio = AspectRatio();
    Vector2 size = area.Size();
    switch (mode) {
    case AspectMode::None:
        return;
    case AspectMode::WidthControlsHeight:
        size.y = size.x / ratio;
        break;
    case AspectMode::HeightControlsWidth:
        size.x = size.y * ratio;
        break;
    case AspectMode::FitInParent:
    case AspectMode::EnvelopeParent:
        area.anchorMin = {0, 0}, area.anchorMax = {1, 1}, area.anchoredPosition = {0, 0};
        size = parent->Size();
        if (const float width = size.y * ratio; (mode == AspectMode::FitInParent) == (width < size.x))
            size.x = width;
        else
            size.y = size.x / ratio;
    }
    area.SetSize(size);
}

void AspectRatioFitterSprite::Describe(Description<AspectRatioFitterSprite>& d) {
    d.Bases<InterfaceComponent>();
    d.Authored<&AspectRatioFitterSprite::graphics, &AspectRatioFitterSprite::mode>();
}

} // namespace Core
