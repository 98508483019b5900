#include "Game/UI/Items/CartOverlays.h"

#include "Core/UI/Layout/WorldAnchor.h"
#include "Game/Controller/Items/CartsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Data/Items/CartsInfo.h"
#include "Game/UI/Controls/Hop.h"
#include "Game/View/Items/CartView.h"
#include "Game/View/Items/CartsView.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Scope.h"
#include "engine/scene/Camera.h"

namespace Game::UI {

void CartOverlays::OnStart() {
    schedule->OnJobStarted.AddListener(this, &CartOverlays::UpdateOverlays);
    schedule->OnJobFinished.AddListener(this, &CartOverlays::UpdateOverlays);
    cartsView->OnCartViewAdded.AddListener(this, &CartOverlays::UpdateOverlays);
    UpdateOverlays();
}

void CartOverlays::UpdateOverlays() {
    for (const auto& info : carts->Info().Get(&location->Id())) {
        const auto isNow = [this](const Data::JobId* job) { return schedule->IsTimeFor(job); };
        std::ranges::any_of(info->activeJobs, isNow) ? Show(*info) : Hide(*info);
    }
}

void CartOverlays::Show(const Data::CartInfo& info) {
    View::CartView* const view = cartsView->TryGet(info.id);
    Controller::CartController* const cart = carts->TryGet(info.id);
    if (cartOverlays.Contains(info.id) || !view || !cart)
        return;
    Engine::Scope scope(container);
    scope.Instance(*view);
    scope.Instance(*cart);
    cartOverlays[info.id] = &overlayPrefab.Make(Object(), &scope);
}

void CartOverlays::Hide(const Data::CartInfo& info) {
    if (auto* const overlay = cartOverlays.Find(info.id)) {
        (*overlay)->Destroy();
        cartOverlays.Remove(info.id);
    }
}

void CartOverlay::OnStart() {
    if (icon)
        icon->SetName(cart->Info().icon);
    place.Follow(worldAnchor.Get(), &cartView->Object());
    color = label ? label->GetColor() : emptyColor;
    cart->OnItemAdded.AddListener(this, &CartOverlay::UpdateLabel);
    if (icon)
        cart->OnItemAdded.AddListener(this, [this] { Hop(icon->Object()); });
    cart->OnItemTaken.AddListener(this, &CartOverlay::UpdateLabel);
    UpdateLabel();
}

void CartOverlay::UpdateLabel() {
    if (!label)
        return;
    label->SetText(Engine::Format("{0}/{1}", cart->ItemsCount(), cart->Info().capacity));
    label->SetColor(cart->IsEmpty() ? emptyColor : color);
}

void CartOverlay::OnLateFrame() {
    place.Zoom(Object(), scaleCameraSize / camera->size);
}

void CartOverlays::Describe(Engine::Description<CartOverlays>& d) {
    d.Bases<Component>();
    d.Authored<&CartOverlays::overlayPrefab>();
    d.Injected(&CartOverlays::container, &CartOverlays::schedule, &CartOverlays::location, &CartOverlays::carts,
               &CartOverlays::cartsView);
}

void CartOverlay::Describe(Engine::Description<CartOverlay>& d) {
    d.Bases<Component>();
    d.Authored<&CartOverlay::icon, &CartOverlay::label, &CartOverlay::worldAnchor, &CartOverlay::scaleCameraSize,
               &CartOverlay::emptyColor>();
    d.Injected(&CartOverlay::cartView, &CartOverlay::cart, &CartOverlay::camera);
}

} // namespace Game::UI
