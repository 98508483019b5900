// What plays where no ad network is: a short film of our own, told by a list of moves in its template. Watching it to
// the end earns the reward. It closes by its button, by the back key, or by itself a little after the end.
#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Easing.h"
#include "engine/scene/Operations.h"

namespace Korvane::Services {

class Film final : public Engine::Component {
public:
    // Puts the next one over everything else. Throws when it can't be shown.
    static Film& Show();

    Engine::BoundEvent<> OnReward;
    Engine::BoundEvent<> OnClose;
    void Close();

    static void Describe(Engine::Description<Film>& d);

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    // One actor goes somewhere, turns, grows or fades. Lengths are in units, times in seconds.
    struct Move {
        Engine::Ref<Engine::SceneObject> who;
        float at = 0, seconds = 1;
        Engine::Vector2 by;
        std::optional<float> turn, size, alpha;
        Engine::Ease ease = Engine::Ease::InOutSine;
        static void Describe(Engine::Description<Move>& d);
    };
    Engine::Task<> Play();
    void Begin(const Move& move);

    int seconds = 0; // until the reward
    bool isWatched = false;
    Engine::Ref<Engine::Text> countdown;
    std::vector<Move> opening, moves; // the same in every film, and its own
};

} // namespace Korvane::Services
