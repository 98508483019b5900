// Opens the scene of the location that the player wants to see, one at a time, behind the loading screen. It stands in
// the main scene, on or below the ControllerScope, and keeps the scopes of all owned locations: these live on, seen or
// not.
#pragma once

#include "engine/runtime/OrderedMap.h"
#include "engine/scene/Operations.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <optional>

namespace Engine {
class Scene;
}
namespace Game::Controller {
class LocationController;
class LocationScope;
class LocationsController;
} // namespace Game::Controller
namespace Game::Data {
class LocationId;
}

namespace Game::View {

class LocationLoader final : public Engine::Component {
public:
    // Waits for its turn while another one loads.
    void LoadLocation(Controller::LocationController* location) { LoadLocationAsync(location).Forget(); }

    // From 0 to 1.
    Korvane::Helpers::IReadOnlyReactive<float>& LoadingProgress() { return loadingProgress; }
    Korvane::Helpers::IReadOnlyReactive<bool>& IsLoading() { return isLoading; }

    // For scenes that want to hold the progress back. No step of a load heeds it yet.
    void AllowProgressing() { allowProgressing = true; }
    void DisallowProgressing() { allowProgressing = false; }

    // "fakeLoadingDuration": seconds that the progress takes at least; with 0 it shows nothing but the truth.
    // Operations for "onLoadingStart", "onProgress" (gets the progress), "onLoadingFailed" and
    // "onLoadingFinish", which comes in any case.
    static void Describe(Engine::Description<LocationLoader>& d);

protected:
    void OnStart() override;

private:
    struct Shown {
        Engine::Scene* scene = nullptr;
        Controller::LocationController* location = nullptr;
    };

    Engine::Task<> Begin();
    void AdoptOpenScene();
    void SetLocationOwned(Controller::LocationController* location);
    Engine::Task<> LoadLocationAsync(Controller::LocationController* location);
    Engine::Task<> Show(Controller::LocationController& location);
    Engine::Task<> FakeProgressAsync();
    void UpdateProgress();
    std::function<void(float)> ProgressUpTo(float end);

    float fakeLoadingDuration = 3;
    Engine::BoundEvent<> onLoadingStart, onLoadingFailed, onLoadingFinish;
    Engine::BoundEvent<float> onProgress;
    Controller::LocationsController* locations = nullptr; // injected

    Engine::OrderedMap<const Data::LocationId*, Controller::LocationScope*> locationScopes;
    Shown shown;
    Korvane::Helpers::ReactiveValue<float> loadingProgress;
    Korvane::Helpers::ReactiveValue<bool> isLoading;
    int asked = 0, loaded = 0; // so many locations
    bool allowProgressing = false;
    std::optional<float> fakeProgress; // none while nobody pretends
    float pureProgress = 0;
    Engine::Task<> pretending;
};

} // namespace Game::View
