/*
 * Keeps the registry of a location's modules and decorators and sets up the parameters of its root
 * module. Modules are stored by kind and index: Register creates them on first request, and the
 * getters look them up without creating any. FinishRegistration tells listeners that the registry
 * is complete. AnticipateModules works from the saved levels instead, so it needs no registered
 * modules.
 */
#include "Game/Controller/Locations/LocationController.h"

#include "Game/Controller/Modules/ModuleDecoratorController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Log.h"

namespace Game::Controller {

using Data::ModuleDescriptor;
using Data::ParamId;
using Data::ParamIds;

namespace {

// Gives null for an unknown kind, an index out of range or a place that is still vacant. The sign
// is tested before the cast, which would turn -1 into a huge number.
template <class T>
T* FindAt(const std::vector<std::shared_ptr<T>>* modules, int index) {
    return modules && index >= 0 && size_t(index) < modules->size() ? (*modules)[size_t(index)].get() : nullptr;
}

} // namespace

LocationController::LocationController(std::shared_ptr<Data::LocationInfo> info, Data::LocationSlot& slot,
                                       Core::TimeController& time, const Data::ParamsInfo& paramsInfo,
                                       const Data::LocationsInfo& locationsInfo, const Data::ModulesInfo& modulesInfo,
                                       RootModuleController& rootModule)
    : info(std::move(info)), slot(slot), modulesInfo(modulesInfo), rootModule(rootModule),
      absence(Engine::Make<Core::AbsenceController>(slot.Absence(), time, false)) {
    for (ParamId* const id : locationsInfo.rootParams) {
        const bool isMoney = id == ParamIds::MoneySoft();
        // The field is meant, hence this->info: the parameter of the same name has been moved from
        // and is empty by now.
        rootModule.TryAddParam(id, isMoney ? this->info->moneySoftInitial : 0);
        const Data::ParamInfo* const description = paramsInfo.TryGet(id);
        // A parameter without a description still exists on the root module, but gets no generator
        // or capacity beside it.
        if (!description)
            continue;
        rootModule.TryAddParam(description->TryGet(Data::LinkedParamPurpose::Generator),
                               isMoney ? this->info->moneySoftBaseIncome : 0);
        rootModule.TryAddParam(description->TryGet(Data::LinkedParamPurpose::Capacity), 0);
    }
}

IParamsContainer& LocationController::Params() const {
    return rootModule;
}

Data::LocationId& LocationController::Id() const {
    return *info->id;
}

void LocationController::SetActive(bool active) {
    // Listeners of OnWillActivate run before the presence changes, those of OnActivated after it.
    // CartsController refills its carts in the second.
    OnWillActivate(active);
    absence->SetPresence(active);
    OnActivated(active);
}

ModuleController& LocationController::Register(const ModuleDescriptor& descriptor, ModuleController* parent,
                                               const std::vector<ParamId*>& paramIds) {
    if (!descriptor.id || descriptor.index < 0)
        throw std::invalid_argument("A module needs a kind and an index to be registered.");
    // Registering the same descriptor again returns the module from the first call; the parent and
    // parameters given now are ignored.
    if (ModuleController* const present = TryGet(descriptor))
        return *present;

    Data::ModulesInfo::Row row = modulesInfo.TryGet(info->id, descriptor.id, descriptor.index);
    // A module without a row is logged and gets a mock one, so the location can still be set up.
    if (!row) {
        Engine::Log::Info(
            Engine::Format("Module {0}/{1}/{2} is not found", *info->id, *descriptor.id, descriptor.index));
        row = Data::ModuleInfo::Mock(info->id, descriptor.id);
    }
    const Data::ModulePreview* const preview = modulesInfo.TryGetModuleView(descriptor);
    if (!preview)
        Engine::Log::Info("Module preview set unknown " + descriptor.ToString());
    row->modulePreview = preview ? preview : &modulesInfo.unknownModulePreview;

    auto& modules = namedModules[descriptor.id];
    // The index is the position, so modules may come in any order. If index 3 comes first, the
    // list grows to four places, of which 0 to 2 stay null until they are registered.
    if (modules.size() <= size_t(descriptor.index))
        modules.resize(size_t(descriptor.index) + 1);
    auto& place = modules[size_t(descriptor.index)];
    place =
        Engine::Make<ModuleController>(parent ? *parent : rootModule, row, descriptor, row->InitialLevel(), paramIds);
    return *place;
}

ModuleDecoratorController& LocationController::RegisterDecorator(const ModuleDescriptor& descriptor) {
    const std::string& moduleName = descriptor.id->Name();
    // The slot and the decorator are handed the same shared name, and a default is stored when the
    // slot has none yet.
    auto decorName = slot.Decorators()[moduleName];
    if (!decorName) {
        decorName = std::make_shared<ModuleDecoratorController::Name>(ModuleDecoratorController::DefaultDecor);
        slot.AddDecorator(moduleName, decorName);
    }
    auto& decorators = namedDecorators[descriptor.id];
    // Decorators are appended, while TryGetDecorator looks by index, so those of one kind have to
    // be registered in ascending order from 0.
    decorators.push_back(Engine::Make<ModuleDecoratorController>(descriptor, decorName));
    return *decorators.back();
}

void LocationController::FinishRegistration() {
    isRegistrationFinished = true;
    OnRegistrationFinished();
}

void LocationController::AnticipateModules(const ParamId& id) {
    for (const auto& [descriptor, params] : slot.moduleParams) {
        const auto level = (*params)[ParamIds::Level()];
        const Data::ModulesInfo::Row row = modulesInfo.TryGet(info->id, descriptor.id, descriptor.index);
        // Levels count from 1 and grades from 0: a saved level of 3 reads grade 2. Modules below
        // level 1, without a level or without a row add nothing.
        if (!level || *level < 1 || !row)
            continue;
        // Only effects on the given parameter are added, under the descriptor's text as their
        // source. Ids are compared by address.
        for (const Data::ParamEffect* const effect : row->GetGrade(int(*level) - 1).SinceGradingEffects())
            if (effect->param == &id)
                rootModule.AddEffect(descriptor.ToString(), *effect);
    }
}

std::vector<ModuleController*> LocationController::Get(const Data::ModuleId* moduleId) const {
    std::vector<ModuleController*> modules;
    // Vacant places are skipped, so a position in the result needn't be the module's index.
    if (const auto* const registered = namedModules.Find(moduleId))
        for (const auto& module : *registered)
            if (module)
                modules.push_back(module.get());
    return modules;
}

ModuleController* LocationController::TryGet(const ModuleDescriptor& descriptor) const {
    return FindAt(namedModules.Find(descriptor.id), descriptor.index);
}

ModuleDecoratorController* LocationController::TryGetDecorator(const ModuleDescriptor& descriptor) const {
    return FindAt(namedDecorators.Find(descriptor.id), descriptor.index);
}

std::vector<const Data::ModuleId*> LocationController::ModuleIds() const {
    std::vector<const Data::ModuleId*> ids;
    for (const auto& [id, modules] : namedModules)
        ids.push_back(id);
    return ids;
}

std::vector<ModuleController*> LocationController::Modules() const {
    std::vector<ModuleController*> all;
    // Going through Get keeps vacant places out of the result.
    for (const auto& [id, modules] : namedModules)
        std::ranges::copy(Get(id), std::back_inserter(all));
    return all;
}

} // namespace Game::Controller
