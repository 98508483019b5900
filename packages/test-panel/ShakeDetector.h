// Feels a device being shaken: how far its acceleration is from what it was over the last second.
#pragma once

#include "engine/runtime/Event.h"
#include "engine/runtime/Geometry.h"

namespace Korvane::TestingGameplay {

class ShakeDetector {
public:
    // In every frame that the shaking lasts.
    Engine::Event<> OnShaked;

    float accelerometerUpdateInterval = 1.0f / 60; // seconds
    float lowPassKernelWidthInSeconds = 1;
    float shakeDetectionThreshold = 2; // in units of gravity

    void Init(Engine::Vector3 acceleration) { lowPassValue = acceleration; }
    // Once a frame.
    void Refresh(Engine::Vector3 acceleration) {
        const float filter = accelerometerUpdateInterval / lowPassKernelWidthInSeconds;
        lowPassValue = lowPassValue + (acceleration - lowPassValue) * std::clamp(filter, 0.0f, 1.0f);
        if ((acceleration - lowPassValue).Length() >= shakeDetectionThreshold)
            OnShaked();
    }

private:
    Engine::Vector3 lowPassValue;
};

} // namespace Korvane::TestingGameplay
