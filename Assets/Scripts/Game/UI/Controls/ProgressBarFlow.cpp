/*
 * Shifts the left edge of the area by the fractional part of the scaled time.
 */
#include "Game/UI/Controls/ProgressBarFlow.h"

#include "engine/runtime/FrameLoop.h"

#include <algorithm>
#include <cmath>

namespace Game::UI {

void ProgressBarFlow::OnFrame() {
    const double now = Engine::FrameLoop::Current().Now(Engine::Clock::Scaled);
    // Stays at or below zero: with a movement of 40 it runs from -40 to 0, with -40 from 0 to -40.
    const float left = movement * float(now - std::floor(now)) - std::max(movement, 0.0f);
    Area().SetOffsetMin({left, Area().OffsetMin().y});
}

void ProgressBarFlow::Describe(Engine::Description<ProgressBarFlow>& d) {
    d.Bases<InterfaceComponent>();
    d.Authored<&ProgressBarFlow::movement>();
}

} // namespace Game::UI
