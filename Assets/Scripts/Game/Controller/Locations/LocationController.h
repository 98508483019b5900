// One location that the player owns: its parameters, its modules, and whether the player is looking at it. It lives
// from then on as long as the game runs, with or without its scene.
#pragma once

#include "Core/Time/AbsenceController.h"
#include "Game/Data/Ids/Descriptors.h"
#include "engine/runtime/OrderedMap.h"

namespace Game::Data {
class LocationInfo;
class LocationSlot;
class LocationsInfo;
class ModulesInfo;
class ParamsInfo;
} // namespace Game::Data

namespace Game::Controller {

class IParamsContainer;
class ModuleController;
class ModuleDecoratorController;
class RootModuleController;

class LocationController : public Engine::Trackable {
public:
    LocationController(std::shared_ptr<Data::LocationInfo> info, Data::LocationSlot& slot, Core::TimeController& time,
                       const Data::ParamsInfo& paramsInfo, const Data::LocationsInfo& locationsInfo,
                       const Data::ModulesInfo& modulesInfo, RootModuleController& rootModule);

    Data::LocationInfo& Info() const { return *info; }
    Data::LocationId& Id() const;
    Data::LocationSlot& Slot() const { return slot; }
    RootModuleController& RootModule() const { return rootModule; }
    // What the location has as a whole: its money, incomes and capacities.
    IParamsContainer& Params() const;
    // How long the player was away from this location.
    Core::AbsenceController& Absence() const { return *absence; }

    // Whether the player is looking at it. Both events come with every call, also when nothing changes.
    bool IsActive() const { return absence->Presence(); }
    void SetActive(bool active);
    Engine::Event<bool> OnWillActivate, OnActivated;

    // The scene makes its modules known, parents first, lets each finish with PostInit, then ends the registration.
    // When it is loaded again it gets the same modules.
    ModuleController& Register(const Data::ModuleDescriptor& descriptor, ModuleController* parent,
                               const std::vector<Data::ParamId*>& paramIds);
    ModuleDecoratorController& RegisterDecorator(const Data::ModuleDescriptor& descriptor);
    void FinishRegistration();
    // Before the scene is loaded, what is saved of the modules contributes already to a parameter that only the
    // location as a whole has. Each module goes on with its contribution when it is there.
    void AnticipateModules(const Data::ParamId& id);
    bool IsRegistrationFinished() const { return isRegistrationFinished; }
    Engine::Event<> OnRegistrationFinished;

    // The modules of that kind in the order of their indexes.
    std::vector<ModuleController*> Get(const Data::ModuleId* moduleId) const;
    // None when there is no such module.
    ModuleController* TryGet(const Data::ModuleDescriptor& descriptor) const;
    ModuleDecoratorController* TryGetDecorator(const Data::ModuleDescriptor& descriptor) const;
    // In the order in which the first module of each kind was registered.
    std::vector<const Data::ModuleId*> ModuleIds() const;
    std::vector<ModuleController*> Modules() const;

private:
    template <class T>
    using Named = Engine::OrderedMap<const Data::ModuleId*, std::vector<std::shared_ptr<T>>>;

    std::shared_ptr<Data::LocationInfo> info;
    Data::LocationSlot& slot;
    const Data::ModulesInfo& modulesInfo;
    RootModuleController& rootModule;
    std::shared_ptr<Core::AbsenceController> absence;
    Named<ModuleController> namedModules;
    Named<ModuleDecoratorController> namedDecorators;
    bool isRegistrationFinished = false;
};

} // namespace Game::Controller
