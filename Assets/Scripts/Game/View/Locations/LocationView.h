// The topmost object of a location's scene. It joins the modules in the scene with those of the game's logic, finds
// them and everything units can use, and tells the screens when the player taps a module.
#pragma once

#include "Game/Data/Ids/Descriptors.h"
#include "Game/View/Interactions/IInteractable.h"
#include "Game/View/Modules/ModuleView.h"

#include <functional>

namespace Game::Controller {
class LocationController;
}

namespace Game::View {

class InteractableCart;
class InteractablePlace;
class ModuleDecoratorView;
class Moveable;

class LocationView : public Engine::Component {
public:
    Controller::LocationController& Location() const { return *location; }

    // The player wants to do something with a module: build it, upgrade it or a part of it, or look at it.
    void Interact(ModuleView& moduleView, Data::ModuleId* subModuleId = nullptr, int level = 0);
    Engine::Event<ModuleView*> OnBuildIntent, OnModuleIntent;
    Engine::Event<ModuleView*, Data::ModuleId*, int> OnUpgradeIntent;

    // Kind by kind, in the order in which the scene names them first.
    std::vector<ModuleView*> ModuleViews() const;
    // Those of one kind by their index; empty when there are none.
    const std::vector<ModuleView*>& Get(const Data::ModuleId* id) const;
    // None when there is no such module.
    ModuleView* TryGet(const Data::ModuleDescriptor& descriptor) const;
    ModuleDecoratorView* TryGetDecorator(const Data::ModuleDescriptor& descriptor) const;

    // What modules offer to units, of one class and the classes derived from it.
    template <class T = IInteractable>
    std::vector<T*> GetInteractableModules() const {
        std::vector<T*> all;
        for (IInteractable* const each : interactableModules)
            if (T* const found = dynamic_cast<T*>(each))
                all.push_back(found);
        return all;
    }
    // The same on modules of that kind, or only on those that the player owns.
    template <class T>
    std::vector<T*> GetInteractableModules(const Data::ModuleId* id, bool isOwnedOnly = false) const {
        std::vector<T*> all = GetInteractableModules<T>();
        std::erase_if(all, [&](T* each) {
            const auto* const view = dynamic_cast<ModuleView*>(&each->Entity());
            return !view || view->Id() != id || (isOwnedOnly && !view->IsOwned());
        });
        return all;
    }
    // How many there are on all modules.
    template <class T = IInteractable>
    int GetInteractableModulesCount() const {
        return int(GetInteractableModules<T>().size());
    }

    // What else units can use, as long as it is switched on. Each adds itself: some come while the game runs, as the
    // places on empty plots do.
    void Add(InteractablePlace& place);
    void Add(InteractableCart& cart);
    void Add(Moveable& moveable);
    // Without the stops of a path that belongs to another activity.
    std::vector<InteractablePlace*> GetInteractablePlaces() const;
    // Without those that modules offer.
    std::vector<InteractableCart*> GetInteractableCarts() const;
    // What can be carried about.
    std::vector<Moveable*> GetMoveables() const;

    // Walks from a module outwards, until the visitor has seen enough and says false: first its submodules level by
    // level, then what stands beside it, and so on. The distance counts the steps. Of each kind only the nearest ones
    // are visited.
    using Visitor = std::function<bool(ModuleView& view, int distance)>;
    void VisitNearest(ModuleView& from, const Visitor& visit) const;

    static void Describe(Engine::Description<LocationView>& d);

protected:
    void OnStart() override;
    // Everything else in the scene relies on the modules being joined.
    int StartPriority() const override { return -100; }

private:
    void Register(ModuleView& view);
    void Register(ModuleDecoratorView& view);

    Controller::LocationController* location = nullptr; // injected
    Engine::OrderedMap<const Data::ModuleId*, std::vector<ModuleView*>> namedModuleViews;
    Engine::OrderedMap<const Data::ModuleId*, std::vector<ModuleDecoratorView*>> namedDecoratorViews;
    std::vector<IInteractable*> interactableModules;
    std::vector<Engine::Ref<InteractablePlace>> interactablePlaces;
    std::vector<Engine::Ref<InteractableCart>> interactableCarts;
    std::vector<Engine::Ref<Moveable>> moveables;
};

} // namespace Game::View
