// Keeps a rectangle that fills the screen within the part where nothing is hidden.
#pragma once

#include "engine/canvas/Rectangle.h"

namespace Core {

class RectTransformSafeAreaAdapter : public Engine::InterfaceComponent {
public:
    static void Describe(Engine::Description<RectTransformSafeAreaAdapter>& d);

protected:
    void OnEnable() override;

private:
    void Apply();

    // Which of its edges keep away from the screen's.
    bool left = true, right = true, bottom = true, top = true;
};

} // namespace Core
