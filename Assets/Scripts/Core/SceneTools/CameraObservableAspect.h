// Tells when the shape of the camera's picture changes: the player has resized the window, or a panel covers a part.
#pragma once

#include "engine/scene/References.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Engine {
class Camera;
}

namespace Core {

class CameraObservableAspect final : public Engine::Component {
public:
    // Width by height.
    Korvane::Helpers::IReadOnlyReactive<float>& Aspect() { return aspect; }

    static void Describe(Engine::Description<CameraObservableAspect>& d);

protected:
    void OnEnable() override;
    void OnLateFrame() override;

private:
    Engine::Ref<Engine::Camera> camera; // of the same object
    Korvane::Helpers::ReactiveValue<float> aspect;
};

} // namespace Core
