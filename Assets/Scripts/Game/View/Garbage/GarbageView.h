// Shows the garbage of a location: a piece for each that is counted, somewhere on the floor of what guests use.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/View/Effects/RendererProperty.h"
#include "engine/runtime/Task.h"
#include "engine/scene/Template.h"

namespace Game::Controller {
class GarbageController;
}

namespace Game::View {

class GarbageItemView;
class LocationView;

class GarbageView final : public Engine::Component {
public:
    // In the order in which they came.
    const std::vector<GarbageItemView*>& ItemViewsViews() const { return itemViews; }
    Engine::Event<GarbageItemView*> OnItemSpawned;

    // "items": templates of pieces; "outsideModulesId": the kinds of modules under the open sky; "insideProperty" and
    // "outsideProperty": what the light there does to a piece.
    static void Describe(Engine::Description<GarbageView>& d);

protected:
    void OnStart() override { ShowAsync().Forget(); }

private:
    Engine::Task<> ShowAsync();
    void Spawn();
    void Despawn(GarbageItemView& item);

    std::vector<Engine::Template> items;
    std::vector<Data::ModuleId*> outsideModulesId;
    RendererProperty insideProperty, outsideProperty;
    LocationView* locationView = nullptr;             // injected
    Controller::GarbageController* garbage = nullptr; // injected

    std::vector<GarbageItemView*> itemViews;
};

} // namespace Game::View
