#include "Game/View/Locations/LocationLoader.h"

#include "Core/Device/LowMemoryManager.h"
#include "Game/Controller/LocationScope.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "engine/runtime/Log.h"
#include "engine/scene/Scene.h"
#include "packages/helpers/Utils/Const.h"

namespace Game::View {

using Controller::LocationController;
using Engine::Scenes;

// What closing the old scene takes of the whole.
constexpr float UnloadingShare = Korvane::Helpers::Const::GoldenInvSq;

void LocationLoader::OnStart() {
    Core::LowMemoryManager::Init();
    loadingProgress.OnChanged.AddListener(this, [this](float progress) { onProgress(progress); });
    Begin().Forget();
}

// The scopes of the locations have to be there in the frame in which the game's logic comes to life: their timers may
// run out in the next one.
Engine::Task<> LocationLoader::Begin() {
    co_await Engine::Until([this] { return locations != nullptr; }, Engine::Phase::Late);
    AdoptOpenScene();
    for (LocationController* const location : locations->OwnedLocations())
        SetLocationOwned(location);
    locations->OnLocationOwned.AddListener(this, &LocationLoader::SetLocationOwned);
    locations->CurrentLocation().Watch(this, &LocationLoader::LoadLocation);
}

// Somebody may have opened a location by hand to look at it.
void LocationLoader::AdoptOpenScene() {
    for (const auto& scene : Scenes::Current().Open())
        if (const Data::LocationId* const id = Data::LocationIds::TryGet(scene->Name())) {
            shown = {scene.get(), locations->TryGetOwned(*id)};
            locations->TrySetLocation(*id);
            return;
        }
}

void LocationLoader::SetLocationOwned(LocationController* location) {
    if (locationScopes.Contains(&location->Id()))
        return;
    auto& scope = Object().AddChild("").Add<Controller::LocationScope>();
    locationScopes.Set(&location->Id(), &scope);
    scope.Init(*location);
}

Engine::Task<> LocationLoader::LoadLocationAsync(LocationController* location) {
    if (!location)
        co_return;
    const int turn = asked++;
    if (turn != loaded)
        co_await Engine::Until([&] { return turn == loaded; });
    pureProgress = 0;
    loadingProgress.Set(0);
    isLoading.Set(true);
    onLoadingStart();
    pretending = FakeProgressAsync();
    try {
        co_await Show(*location);
    } catch (const std::exception& failure) {
        Engine::Log::Exception(failure, "The location " + location->Id().Name() + " can't be shown");
        onLoadingFailed();
    }
    pretending.Cancel();
    loaded++;
    isLoading.Set(false);
    onLoadingFinish();
}

Engine::Task<> LocationLoader::Show(LocationController& location) {
    Scenes& scenes = Scenes::Current();
    if (const Shown old = std::exchange(shown, {}); old.scene) {
        if (old.location)
            old.location->SetActive(false);
        co_await scenes.Unload(*old.scene, ProgressUpTo(UnloadingShare));
    }
    SetLocationOwned(&location);
    {
        const Engine::ScopeObject::ParentForNew parent(*locationScopes.At(&location.Id()));
        shown.scene = co_await scenes.Load(location.Id().Name(), ProgressUpTo(1));
    }
    shown.location = &location;
    scenes.SetActive(*shown.scene);

    if (fakeProgress)
        co_await Engine::Until([this] { return *fakeProgress >= 1; });
    co_await Engine::NextFrame();
    location.SetActive(true);
    loadingProgress.Set(1);
    co_await Engine::NextFrame();
}

std::function<void(float)> LocationLoader::ProgressUpTo(float end) {
    return [this, start = pureProgress, end](float part) {
        pureProgress = start + (end - start) * part;
        UpdateProgress();
    };
}

void LocationLoader::UpdateProgress() {
    loadingProgress.Set(fakeProgress ? (*fakeProgress + pureProgress) / 2 : pureProgress);
}

// Short loads would only flash by.
Engine::Task<> LocationLoader::FakeProgressAsync() {
    fakeProgress.reset();
    if (fakeLoadingDuration <= Korvane::Helpers::Const::Tiny)
        co_return;
    fakeProgress = 0;
    while (*fakeProgress < 1) {
        UpdateProgress();
        co_await Engine::NextFrame();
        *fakeProgress += float(Engine::FrameLoop::Current().Delta(Engine::Clock::Unscaled)) / fakeLoadingDuration;
    }
    fakeProgress = 1;
}

void LocationLoader::Describe(Engine::Description<LocationLoader>& d) {
    d.Bases<Component>();
    d.Authored<&LocationLoader::fakeLoadingDuration, &LocationLoader::onLoadingStart, &LocationLoader::onProgress,
               &LocationLoader::onLoadingFailed, &LocationLoader::onLoadingFinish>();
    d.Injected(&LocationLoader::locations);
}

} // namespace Game::View
