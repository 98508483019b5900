// Tells files that its rectangle has another size.
#pragma once

#include "engine/canvas/Rectangle.h"
#include "engine/scene/Operations.h"

namespace Core {

class RectTransformEvents final : public Engine::InterfaceComponent {
public:
    Engine::BoundEvent<> OnDimensionsChange;

    static void Describe(Engine::Description<RectTransformEvents>& d);

protected:
    void OnEnable() override { Area().OnResize.AddListener(this, &RectTransformEvents::Tell); }
    void OnDisable() override { Area().OnResize.RemoveListener(this, &RectTransformEvents::Tell); }

private:
    void Tell() { OnDimensionsChange(); }
};

} // namespace Core
