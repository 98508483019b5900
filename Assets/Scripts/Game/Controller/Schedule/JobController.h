// A job of the day that is going on: a meal, the cleaning, the night's sleep.
#pragma once

#include "packages/helpers/Reactive/ReactiveValue.h"

#include <algorithm>
#include <memory>

namespace Game::Data {
class JobInfo;
}

namespace Game::Controller {

class JobController : public Engine::Trackable {
public:
    explicit JobController(std::shared_ptr<const Data::JobInfo> info) : info(std::move(info)) {}

    const Data::JobInfo& Info() const { return *info; }
    // From 0 to 1.
    Korvane::Helpers::IReadOnlyReactive<float>& Progress() { return progress; }
    void SetProgress(float newProgress) { progress.Set(std::clamp(newProgress, 0.f, 1.f)); }

private:
    std::shared_ptr<const Data::JobInfo> info;
    Korvane::Helpers::ReactiveValue<float> progress;
};

} // namespace Game::Controller
