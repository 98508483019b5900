// Runs tasks for those who can't keep them. They outlive the scenes, and end with the runner.
//
//     CoroutineBehaviour::Run(Download(address));
#pragma once

#include "packages/helpers/Singletons/SingletonBehaviour.h"

namespace Korvane::Helpers {

class CoroutineBehaviour final : public SingletonBehaviour<CoroutineBehaviour> {
public:
    // Cancels the task when the player is leaving.
    static void Run(Engine::Task<> routine) {
        if (CoroutineBehaviour* const runner = Instance())
            runner->Await(std::move(routine)).Forget();
    }

private:
    Engine::Task<> Await(Engine::Task<> routine) { co_await std::move(routine); }
};

} // namespace Korvane::Helpers
