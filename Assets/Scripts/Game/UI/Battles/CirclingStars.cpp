#include "Game/UI/Battles/CirclingStars.h"

#include "engine/canvas/Rectangle.h"
#include "engine/runtime/FrameLoop.h"

#include <cmath>
#include <numbers>

namespace Game::UI {

void CirclingStars::OnFrame() {
    const auto& stars = Object().Children();
    const double turns = Engine::FrameLoop::Current().Now(Engine::Clock::Unscaled) / 2.4;
    for (size_t i = 0; i < stars.size(); ++i) {
        const double angle = 2 * std::numbers::pi * (turns + double(i) / double(stars.size()));
        const auto aside = float(std::cos(angle)), near = float(std::sin(angle));
        stars[i]->Get<Engine::Rectangle>()->anchoredPosition = {46 * aside, 9 * near};
        const float size = 1 + 0.2f * near;
        stars[i]->SetLocalScale({size, size, 1});
    }
}

} // namespace Game::UI
