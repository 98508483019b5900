// Clears away what was put into somebody's hands for one state of his animator: when that state begins or ends, all
// that stands on objects tagged "ObjectPivot" is switched off, from the animator's object downwards.
//
//     "AnimatorStateTemporalObjectsActivator": {"state": "Action", "onEnter": false}
#pragma once

#include "engine/runtime/Task.h"
#include "engine/scene/Component.h"

namespace Game::View {

class AnimatorStateTemporalObjectsActivator final : public Engine::Component {
public:
    // "onEnter": when the state begins; else when it ends.
    static void Describe(Engine::Description<AnimatorStateTemporalObjectsActivator>& d);

protected:
    void OnCreate() override;

private:
    Engine::Task<> DeactivateAsync();

    std::string state;
    bool onEnter = false;
};

} // namespace Game::View
