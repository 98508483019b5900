// What a placed module is and how far it is built: all that most of the game wants to know of it. Who changes modules,
// or asks what they cost and contribute, needs their ModuleController.
#pragma once

#include "Game/Data/Ids/Descriptors.h"
#include "engine/runtime/OrderedMap.h"
#include "packages/helpers/Reactive/ReactiveValue.h"
#include "packages/helpers/Utils/Const.h"

#include <memory>

namespace Game::Data {
class ModuleInfo;
class SpecializationId;
} // namespace Game::Data

namespace Game::Controller {

class IParam;

class ModuleState : public Engine::Trackable {
public:
    template <class T>
    using Watched = Korvane::Helpers::IReadOnlyReactive<T>;

    const Data::ModuleInfo& Info() const { return *info; }
    const Data::ModuleDescriptor& Descriptor() const { return descriptor; }

    Watched<int>& Level() { return *level; }
    // Whether its grade is in force: it is built, and so is all above it.
    Watched<bool>& IsOwned() { return isOwned; }
    Korvane::Helpers::ReactiveValue<Data::SpecializationId*> specialization;

    bool IsUpgrading() const { return IsUpgradingDuration(upgradeDurationRemain->Value()); }
    static bool IsUpgradingDuration(float duration) { return duration > Korvane::Helpers::Const::Tiny; }
    // Seconds left of a running upgrade. Whoever shows the construction counts them down; at 0 the level rises.
    Korvane::Helpers::ReactiveValue<float>& UpgradeDurationRemain() const { return *upgradeDurationRemain; }

    // The module's own parameters.
    using ParamsMap = Engine::OrderedMap<const Data::ParamId*, std::shared_ptr<IParam>>;
    const ParamsMap& Params() const { return params; }
    // None when it has no such parameter.
    IParam* TryGetParam(const Data::ParamId* id) const {
        const std::shared_ptr<IParam>* const param = params.Find(id);
        return param ? param->get() : nullptr;
    }
    template <class T>
    T* TryGetParam(const Data::ParamId* id) const {
        return dynamic_cast<T*>(TryGetParam(id));
    }

protected:
    ModuleState(std::shared_ptr<const Data::ModuleInfo> info, Data::ModuleDescriptor descriptor,
                std::function<Data::SpecializationId*(Data::SpecializationId* const&)> specialize)
        : specialization(std::move(specialize)), info(std::move(info)), descriptor(std::move(descriptor)) {}

    std::shared_ptr<const Data::ModuleInfo> info;
    Data::ModuleDescriptor descriptor;
    ParamsMap params;
    std::shared_ptr<Korvane::Helpers::ReactiveValue<int>> level; // the parameter Level as a whole number
    Korvane::Helpers::ReactiveValue<bool> isOwned;
    std::shared_ptr<Korvane::Helpers::ReactiveValue<float>> upgradeDurationRemain;
};

} // namespace Game::Controller
