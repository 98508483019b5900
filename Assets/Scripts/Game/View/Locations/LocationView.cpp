#include "Game/View/Locations/LocationView.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Params/IParamIdsContainer.h"
#include "Game/View/Interactions/ActionPath.h"
#include "Game/View/Interactions/InteractablePlace.h"
#include "Game/View/Interactions/Moveable.h"
#include "Game/View/Items/InteractableCart.h"
#include "Game/View/Looks/ModuleDecoratorView.h"
#include "Game/View/Modules/UpgradableModule.h"
#include "engine/runtime/Log.h"

#include <deque>
#include <map>

namespace Game::View {

using Controller::ModuleController;
using Data::ModuleId;

template <class T>
static T* FindAt(const Engine::OrderedMap<const ModuleId*, std::vector<T*>>& named, const Data::ModuleDescriptor& at) {
    const auto* const views = named.Find(at.id);
    return views && at.index >= 0 && at.index < int(views->size()) ? (*views)[size_t(at.index)] : nullptr;
}

void LocationView::OnStart() {
    if (!location)
        return Engine::Log::Warning("Location is not injected");

    // Whatever a module stands in comes before it.
    for (ModuleView* const view : Object().GetAllInChildren<ModuleView>(true))
        Register(*view);
    for (ModuleDecoratorView* const view : Object().GetAllInChildren<ModuleDecoratorView>(true))
        Register(*view);
    location->RootModule().PostInit();
    for (ModuleView* const view : ModuleViews()) {
        std::vector<ModuleController*> forced;
        for (ModuleView* const other : view->ForceEffectModuleViews())
            forced.push_back(&other->Module());
        view->Module().PostInit(forced);
    }
    location->FinishRegistration();
}

void LocationView::Register(ModuleView& view) {
    std::vector<Data::ParamId*> params;
    for (const auto* const container : view.Object().GetAll<Controller::IParamIdsContainer>())
        std::ranges::copy(container->ParamIds(), std::back_inserter(params));

    auto& ofThisKind = namedModuleViews[view.Id()];
    ModuleController* const parent = view.Parent() ? &view.Parent()->Module() : nullptr;
    view.Init(*this, location->Register({view.Id(), int(ofThisKind.size())}, parent, params));
    ofThisKind.push_back(&view);
    std::ranges::copy(view.Object().GetAll<IInteractable>(), std::back_inserter(interactableModules));
}

// The logic keeps its decorators when the scene is left.
void LocationView::Register(ModuleDecoratorView& view) {
    auto& ofThisKind = namedDecoratorViews[view.Id()];
    const Data::ModuleDescriptor descriptor(view.Id(), int(ofThisKind.size()));
    auto* const known = location->TryGetDecorator(descriptor);
    view.Init(known ? *known : location->RegisterDecorator(descriptor));
    ofThisKind.push_back(&view);
}

void LocationView::Interact(ModuleView& moduleView, ModuleId* subModuleId, int level) {
    if (moduleView.Module().Level() < 1)
        OnBuildIntent(&moduleView);
    else if (moduleView.Object().Get<UpgradableModule>())
        OnUpgradeIntent(&moduleView, subModuleId, level);
    else
        OnModuleIntent(&moduleView);
}

std::vector<ModuleView*> LocationView::ModuleViews() const {
    std::vector<ModuleView*> all;
    for (const auto& [id, views] : namedModuleViews)
        std::ranges::copy(views, std::back_inserter(all));
    return all;
}

const std::vector<ModuleView*>& LocationView::Get(const ModuleId* id) const {
    static const std::vector<ModuleView*> none;
    const auto* const views = namedModuleViews.Find(id);
    return views ? *views : none;
}

ModuleView* LocationView::TryGet(const Data::ModuleDescriptor& descriptor) const {
    return FindAt(namedModuleViews, descriptor);
}

ModuleDecoratorView* LocationView::TryGetDecorator(const Data::ModuleDescriptor& descriptor) const {
    return FindAt(namedDecoratorViews, descriptor);
}

void LocationView::Add(InteractablePlace& place) {
    if (!place.Object().GetInParents<ActionPath>())
        interactablePlaces.emplace_back(&place);
}

void LocationView::Add(InteractableCart& cart) {
    if (!cart.Object().Get<ModuleView>())
        interactableCarts.emplace_back(&cart);
}

void LocationView::Add(Moveable& moveable) {
    moveables.emplace_back(&moveable);
}

template <class T>
static std::vector<T*> SwitchedOn(const std::vector<Engine::Ref<T>>& added) {
    std::vector<T*> active;
    for (const auto& each : added)
        if (each && each->IsActive())
            active.push_back(each.Get());
    return active;
}

std::vector<InteractablePlace*> LocationView::GetInteractablePlaces() const {
    return SwitchedOn(interactablePlaces);
}

std::vector<InteractableCart*> LocationView::GetInteractableCarts() const {
    return SwitchedOn(interactableCarts);
}

std::vector<Moveable*> LocationView::GetMoveables() const {
    return SwitchedOn(moveables);
}

void LocationView::VisitNearest(ModuleView& from, const Visitor& visit) const {
    std::map<const ModuleId*, int> nearest;
    std::deque<std::pair<ModuleView*, int>> waiting;
    int distance = 0;
    const auto wait = [&](const ModuleController& module) {
        ModuleView* const view = TryGet(module.Descriptor());
        if (view)
            waiting.emplace_back(view, distance);
        return view;
    };
    for (ModuleController* const module : from.Module().EnumerateAscending(true)) {
        if (!wait(*module))
            std::ranges::for_each(module->Submodules(), [&](const ModuleController* below) { wait(*below); });
        for (; !waiting.empty(); waiting.pop_front()) {
            const auto [view, away] = waiting.front();
            if (nearest.try_emplace(view->Id(), away).first->second < away)
                continue;
            if (!visit(*view, away))
                return;
            distance = away + 1;
            for (ModuleView* const below : view->Submodules())
                waiting.emplace_back(below, distance);
        }
    }
}

void LocationView::Describe(Engine::Description<LocationView>& d) {
    d.Bases<Component>();
    d.Injected(&LocationView::location, false);
}

} // namespace Game::View
