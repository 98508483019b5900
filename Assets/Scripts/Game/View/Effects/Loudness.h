// How loud something in the scene is for who looks at it from the camera: from 0 to 1. It fades from the middle of the
// picture on, and from far above one hears none of it.
#pragma once

namespace Engine {
struct Vector3;
}

namespace Game::View {

float LoudnessAt(const Engine::Vector3& place);
// Of sounds that are played alone, softer ones would only keep those away that are near.
constexpr float Softest = 0.1f;

} // namespace Game::View
