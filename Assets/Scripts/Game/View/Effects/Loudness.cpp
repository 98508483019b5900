#include "Game/View/Effects/Loudness.h"

#include "engine/scene/Camera.h"
#include "engine/scene/Scene.h"

#include <algorithm>

namespace Game::View {

float LoudnessAt(const Engine::Vector3& place) {
    constexpr float TwoRooms = 10.8f, Near = 14, Far = 18; // metres; half the height of the picture
    const auto* const camera = Engine::Scenes::Current().FindFirst<Engine::Camera>();
    if (!camera)
        return 1;
    const Engine::Vector3 way = place - camera->Object().Position();
    const float across = Engine::Dot(way, Engine::CameraView::Right), up = Engine::Dot(way, Engine::CameraView::Up);
    const float distance = std::sqrt(across * across + up * up);
    return std::clamp(1 - distance / TwoRooms, 0.0f, 1.0f) *
           std::clamp((Far - camera->size) / (Far - Near), 0.0f, 1.0f);
}

} // namespace Game::View
