// Lets a unit end what it did before it goes on: who has slept wakes up and gets out of bed, who sat stands up, a guest
// bows to the clerk. Meanwhile it waits where it is. It stands beside the unit's animator, whose controller plays each
// clip while the number that is called like it is 1.
//
//     "ActionEnding": {"endings": [{"after": ["sleep"], "clips": ["wake", "leave_bed"]}]}
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/runtime/Task.h"
#include "engine/scene/AnimationClip.h"
#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}

namespace Game::View {

class IAction;
class UnitAnimatorController;
class UnitView;

class ActionEnding final : public Engine::Component {
public:
    static void Describe(Engine::Description<ActionEnding>& d);

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    struct Ending {
        std::vector<Engine::AnimationClip*> after, clips;
        static void Describe(Engine::Description<Ending>& d);
    };

    void Remember(Engine::AnimationClip* clip);
    Engine::Task<> Play(const Ending& ending, Engine::CancellationToken);
    // Down to the floor, with the jump that the clip makes.
    Engine::Task<> StepDown(float seconds, Engine::CancellationToken);

    std::vector<Ending> endings;
    UnitAnimatorController* controller = nullptr;
    Engine::Animator* animator = nullptr;
    UnitView* unit = nullptr;
    const Ending* due = nullptr; // when the unit does something else than this:
    const IAction* action = nullptr;
    Engine::CancellationSource playing{Lifetime()};
};

} // namespace Game::View
