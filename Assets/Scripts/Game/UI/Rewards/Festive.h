// What moves while something is celebrated: rays that turn, and confetti that falls once.
#pragma once

#include "engine/scene/Component.h"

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

} // namespace Game::UI
