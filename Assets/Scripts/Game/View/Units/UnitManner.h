// How a unit stands and walks when it does nothing in particular: a guard keeps his spear upright, a tired hero lets
// his arms hang. It stands beside the unit's animator controller.
//
//     "UnitManner": {"idle": ["wait_1", "wait_2"], "moods": [{"param": "Rest", "below": 30, "walk": "walk_tired"}]}
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "engine/scene/AnimationClip.h"
#include "engine/scene/Component.h"

namespace Game::View {

class UnitAnimatorController;
class UnitView;

class UnitManner final : public Engine::Component {
public:
    // "idle": neighbours get different ones; "walk", "run"; "moods": the first that holds changes the walk.
    static void Describe(Engine::Description<UnitManner>& d);

protected:
    void OnStart() override;

private:
    struct Mood {
        Data::ParamId* param = nullptr;
        double below = 1e9, above = -1e9;
        Engine::AnimationClip* walk = nullptr;
        static void Describe(Engine::Description<Mood>& d);
    };

    void ChooseWalk();

    std::vector<Engine::AnimationClip*> idle;
    Engine::AnimationClip *walk = nullptr, *run = nullptr;
    std::vector<Mood> moods;
    UnitAnimatorController* animator = nullptr;
    UnitView* unit = nullptr;
};

} // namespace Game::View
