// Lets a sign pop up for a moment, again and again, as long as its object is active.
#pragma once

#include "engine/scene/Component.h"

namespace Game::UI {

class UnitOverlayPeriodicElement final : public Engine::Component {
public:
    // "showDuration" and "hideDuration" in seconds; "rotation": the degrees by which it swings in and out.
    static void Describe(Engine::Description<UnitOverlayPeriodicElement>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void Pulse();
    void Pose(float scale, float degrees);

    float showDuration = 2, hideDuration = 8, rotation = 0;
};

} // namespace Game::UI
