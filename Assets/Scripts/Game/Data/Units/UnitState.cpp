#include "Game/Data/Units/UnitState.h"

namespace Game::Data {

using Korvane::Helpers::ReactiveValue;

UnitState::UnitState() : UnitState(Engine::DateTime()) {}

UnitState::UnitState(Engine::DateTime enterTime) : enterTime(enterTime) {
    WatchFields(this->enterTime, params, isRecruits, look);
}

void UnitState::SetModule(const ModuleDescriptor& descriptor, Engine::DateTime expiration) {
    if (descriptor == module)
        return;
    module = descriptor;
    moduleExpiration = expiration;
    ModuleChanged(module, expiration);
    OnChanged(*this);
}

std::shared_ptr<ReactiveValue<double>> UnitState::Get(ParamId* param, double defaultValue) {
    return params.GetOrAdd(param, [&] { return std::make_shared<ReactiveValue<double>>(defaultValue); });
}

void UnitState::Describe(Engine::Description<UnitState>& d) {
    d.Saved("EnterTime", &UnitState::enterTime);
    d.Saved("module", &UnitState::module).OmitDefault();
    d.Saved("moduleExpiration", &UnitState::moduleExpiration).OmitDefault();
    d.Saved("params", &UnitState::params).OmitDefault();
    d.Saved("isRecruits", &UnitState::isRecruits);
    d.Saved("look", &UnitState::look).OmitDefault();
}

} // namespace Game::Data
