#include "Game/View/Garbage/GarbageView.h"

#include "Game/Controller/Garbage/GarbageController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/View/Garbage/GarbageItemView.h"
#include "Game/View/Interactions/InteractablePlace.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/UsableModule.h"
#include "engine/runtime/Random.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Extensions/ExtensionsList.h"
#include "packages/helpers/Utils/Const.h"

namespace Game::View {

using Engine::Quaternion;
using Engine::Vector3;

// Where more than these lie around, nobody sees one more. Each that is swept up brings another to light.
constexpr int MostItems = 300;

Engine::Task<> GarbageView::ShowAsync() {
    garbage->OnGarbageSpawned.AddListener(this, &GarbageView::Spawn);
    Controller::LocationController& location = locationView->Location();
    if (!location.IsRegistrationFinished())
        co_await location.OnRegistrationFinished.Next();
    for (int i = 0; i < std::min<int>(garbage->GarbageCount(), MostItems); i++)
        Spawn();
}

static std::vector<Vector3> PlacesOf(const auto& interactables) {
    std::vector<Vector3> places;
    for (const IInteractable* const each : interactables)
        for (const Engine::SceneObject* const place : each->Places())
            places.push_back(place->Position());
    return places;
}

// Whoever sweeps it up shouldn't stand in somebody who works, sleeps or lingers there. Small modules have no room for
// both.
static std::pair<const ModuleView*, Vector3> PlaceBeside(const std::vector<Vector3>& taken,
                                                         const std::vector<UsableModule*>& used) {
    constexpr float Room = 0.8f;
    constexpr int Tries = 8;
    std::pair<const ModuleView*, Vector3> best;
    float most = -1;
    for (int i = 0; i < Tries && most < Room; i++) {
        const ModuleView& module = Korvane::Helpers::GetRandom(used)->Entity();
        const Vector3 point = module.GetFreeFloorPoint();
        float room = Room;
        for (const Vector3 place : taken)
            room = std::min(room, (place - point).Length());
        if (room > most) {
            best = {&module, point};
            most = room;
        }
    }
    return best;
}

// As long as the player owns nothing that is used, garbage is only counted.
void GarbageView::Spawn() {
    auto used = locationView->GetInteractableModules<UsableModule>();
    std::erase_if(used, [](UsableModule* usable) { return !usable->Entity().IsOwned(); });
    if (used.empty() || itemViews.size() >= MostItems)
        return;
    std::vector<Vector3> taken = PlacesOf(used);
    std::ranges::copy(PlacesOf(locationView->GetInteractablePlaces()), std::back_inserter(taken));
    const auto [module, place] = PlaceBeside(taken, used);
    const Quaternion turn = Quaternion::About({0, 1, 0}, Engine::Random::Range(-180.f, 180.f));
    const Engine::Template look = Korvane::Helpers::GetRandom(items);
    auto& item = *look.Make(Object(), nullptr,
                            [&](Engine::SceneObject& object) {
                                object.name = module->Object().name;
                                object.SetPosition(place);
                                object.SetRotation(turn);
                            })
                      .Get<GarbageItemView>();
    item.OnCleaned.AddListener(this, [this, &item] { Despawn(item); });
    itemViews.push_back(&item);
    const bool isOutside = std::ranges::count(outsideModulesId, module->Id()) > 0;
    for (const auto& renderer : item.Renderers())
        (isOutside ? outsideProperty : insideProperty).SetOn(*renderer);
    OnItemSpawned(&item);
}

void GarbageView::Despawn(GarbageItemView& item) {
    auto& count = garbage->GarbageCount();
    count.Set(std::max(count - 1, 0));
    std::erase(itemViews, &item);
    Engine::SceneObject& object = item.Object();
    Engine::Tween::Scale(object, {0, 0, 0}, double(Korvane::Helpers::Const::GoldenInv))
        .SetEase(Engine::Ease::InBack)
        .OnComplete(&object, &Engine::SceneObject::Destroy);
    if (count >= MostItems)
        Spawn();
}

void RendererProperty::Describe(Engine::Description<RendererProperty>& d) {
    d.Authored<&RendererProperty::key, &RendererProperty::value>();
}

void GarbageView::Describe(Engine::Description<GarbageView>& d) {
    d.Bases<Component>();
    d.Authored<&GarbageView::items, &GarbageView::outsideModulesId, &GarbageView::insideProperty,
               &GarbageView::outsideProperty>();
    d.Injected(&GarbageView::locationView, &GarbageView::garbage);
}

} // namespace Game::View
