// What moves while something is celebrated: rays that turn, confetti that falls once, pictures that arrive,
// and numbers that count up.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/Component.h"

#include <string>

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

// The numbers of its text run up to what they are when it is first seen.
class CountingUp final : public Engine::Component {
public:
    static void Describe(Engine::Description<CountingUp>& d);

protected:
    void OnStart() override;

private:
    double delay = 0, seconds = 0.4;
    std::string whole, shown; // the text as others wrote it, and what stands there meanwhile
};

} // namespace Game::UI
