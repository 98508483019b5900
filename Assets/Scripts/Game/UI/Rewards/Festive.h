// What moves while something is celebrated: rays that turn, confetti that falls once, and pictures that arrive.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/Component.h"

namespace Core {
class AudioController;
}
namespace Engine {
class Sound;
}

namespace Game::UI {

class Turning final : public Engine::Component {
public:
    static void Describe(Engine::Description<Turning>& d);

protected:
    void OnEnable() override;

private:
    double seconds = 20; // for a whole turn
};

// Its children fall from above the place where they were authored, and are gone at the end.
class Confetti final : public Engine::Component {
public:
    static void Describe(Engine::Description<Confetti>& d);

protected:
    void OnStart() override;

private:
    double seconds = 1.5;
    float height = 340, depth = 620; // how far above their places they begin, and how far below they end, in units
};

// Comes to its place when it is first seen, or grows there.
class Arriving final : public Engine::Component {
public:
    static void Describe(Engine::Description<Arriving>& d);

protected:
    void OnStart() override;

private:
    Engine::Vector2 from; // where it begins, as seen from its place, in units; without that it grows
    double delay = 0, seconds = 0.3;
    Engine::Sound* sound = nullptr; // of its landing
    Core::AudioController* audio = nullptr;
};

} // namespace Game::UI
