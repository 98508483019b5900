// Gives a rectangle the proportions of an icon's picture, as soon as it stands within another one. Without an icon it
// switches itself off.
#pragma once

#include "engine/canvas/Rectangle.h"
#include "engine/scene/References.h"

namespace Engine {
class Icon;
}

namespace Core {

class AspectRatioFitterSprite : public Engine::InterfaceComponent {
public:
    // One side follows the other, or the whole follows the parent: as large as fits into it, or as covers it.
    enum class AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent };

    // The picture's width by its height; 1 without a picture.
    float AspectRatio() const;
    // Whether there is a parent when the mode asks for one.
    bool IsAspectModeValid() const;

    static void Describe(Engine::Description<AspectRatioFitterSprite>& d);

protected:
    void OnEnable() override;
    void OnLateFrame() override { Fit(); }
    void OnDisable() override { Area().OnResize.RemoveListener(this, &AspectRatioFitterSprite::Fit); }

private:
    void Fit();

    Engine::Ref<Engine::Icon> graphics;
    AspectMode mode = AspectMode::None;
};

} // namespace Core
