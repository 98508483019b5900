// Decides who speaks to the player. A lesson, a film and a celebration want the whole screen, the camera and the HUD
// for themselves, so only one of them has its turn at a time. Windows that open by themselves wait until the stage is
// free.
#pragma once

#include "engine/runtime/Lifetime.h"

#include <functional>
#include <vector>

namespace Game::UI {

class Stage final : public Engine::Trackable {
public:
    // Somebody's wish to speak, and then his turn. Both end with this object.
    class Turn {
    public:
        // With a condition he isn't ready before it holds.
        explicit Turn(Stage& stage, std::function<bool()> isReady = {});
        Turn(const Turn&) = delete;
        Turn& operator=(const Turn&) = delete;
        ~Turn();

        // Whether it's his turn now. To be asked until it is.
        bool TryBegin();
        bool HasBegun() const { return stage && stage->speaking == this; }

    private:
        friend class Stage;
        Engine::Ref<Stage> stage;
        std::function<bool()> isReady;
    };

    // Nobody speaks, or is about to.
    bool IsFree() const;

private:
    const Turn* speaking = nullptr;
    std::vector<const Turn*> waiting;
};

} // namespace Game::UI
