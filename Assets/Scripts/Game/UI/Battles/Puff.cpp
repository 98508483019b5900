#include "Game/UI/Battles/Puff.h"

#include "engine/runtime/Random.h"
#include "engine/scene/Tween.h"

namespace Game::UI {

void Puff::OnEnable() {
    Engine::Tween::Scale(Object(), {1.06f, 1.06f, 1}, 1)
        .SetEase(Engine::Ease::InOutSine)
        .SetLoops(Engine::Tween::Endless, Engine::Loop::BackAndForth)
        .SetDelay(Engine::Random::Value());
}

void Puff::OnDisable() {
    Engine::Tween::KillAll(&Object());
}

} // namespace Game::UI
