#include "Game/UI/Items/ItemProducerOverlays.h"

#include "Core/UI/Layout/WorldAnchor.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/View/Items/ItemProducer.h"
#include "Game/View/Locations/LocationView.h"
#include "engine/canvas/Icon.h"
#include "engine/runtime/Scope.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Utils/Const.h"

namespace Game::UI {

using Engine::Tween;

void ItemProducerOverlays::OnStart() {
    for (View::ItemProducer* const producer : locationView->GetInteractableModules<View::ItemProducer>())
        producer->OnItemProduced.AddListener(this, [=, this](Data::ItemId* item) { Show(*producer, item); });
}

void ItemProducerOverlays::Show(View::ItemProducer& producer, const Data::ItemId* item) {
    const auto info = itemsInfo->TryGet(&locationView->Location().Id(), item);
    if (!info)
        return;
    Engine::Scope scope(container);
    scope.Instance(producer.Entity());
    scope.Instance(info);
    overlayPrefab.Make(Object(), &scope);
}

void ItemProducerOverlay::OnStart() {
    if (icon)
        icon->SetName(info->common.icon);
    if (worldAnchor)
        worldAnchor->SetAnchor(&moduleView->Object());
    Object().SetLocalScale({0, 0, 1});
    Tween::Scale(Object(), {1, 1, 1}, double(Korvane::Helpers::Const::GoldenInvSq)).SetEase(Engine::Ease::OutBack);
    Tween::Scale(Object(), {0, 0, 1}, 0.75)
        .SetDelay(3)
        .SetEase(Engine::Ease::OutCubic)
        .OnComplete(&Object(), &Engine::SceneObject::Destroy);
}

void ItemProducerOverlays::Describe(Engine::Description<ItemProducerOverlays>& d) {
    d.Bases<Component>();
    d.Authored<&ItemProducerOverlays::overlayPrefab>();
    d.Injected(&ItemProducerOverlays::container, &ItemProducerOverlays::locationView, &ItemProducerOverlays::itemsInfo);
}

void ItemProducerOverlay::Describe(Engine::Description<ItemProducerOverlay>& d) {
    d.Bases<Component>();
    d.Authored<&ItemProducerOverlay::icon, &ItemProducerOverlay::worldAnchor>();
    d.Injected(&ItemProducerOverlay::moduleView, &ItemProducerOverlay::info);
}

} // namespace Game::UI
