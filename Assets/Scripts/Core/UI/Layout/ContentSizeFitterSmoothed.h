// Lets a rectangle grow and shrink smoothly to the size that its content wants.
#pragma once

#include "engine/canvas/Rectangle.h"

namespace Core {

class ContentSizeFitterSmoothed : public Engine::InterfaceComponent {
public:
    static void Describe(Engine::Description<ContentSizeFitterSmoothed>& d);

protected:
    void OnLateFrame() override;

private:
    void Approach(Engine::Axis axis);

    bool fitsWidth = false, fitsHeight = false;
};

} // namespace Core
