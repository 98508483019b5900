// What is saved of one unit while it is in its location.
#pragma once

#include "Game/Data/Ids/Descriptors.h"
#include "engine/runtime/DateTime.h"
#include "packages/helpers/Reactive/ReactiveBase.h"
#include "packages/helpers/Reactive/ReactiveDictionary.h"

namespace Game::Data {

class UnitState final : public Korvane::Helpers::ReactiveBase<UnitState> {
public:
    // The module and until when the unit stays in it.
    Engine::Event<ModuleDescriptor, Engine::DateTime> ModuleChanged;

    UnitState();
    explicit UnitState(Engine::DateTime enterTime);

    Engine::DateTime EnterTime() const { return enterTime.Value(); }
    void SetEnterTime(Engine::DateTime time) { enterTime.Set(time); }

    // The module that the unit is held in or assigned to.
    const ModuleDescriptor& GetModuleDescriptor() const { return module; }
    Engine::DateTime ModuleExpiration() const { return moduleExpiration; }
    bool HasModule() const { return module != ModuleDescriptor(); }
    bool HasModuleExpiration() const { return moduleExpiration != Engine::DateTime(); }
    // For the module that it has already nothing changes, not even the expiration.
    void SetModule(const ModuleDescriptor& descriptor, Engine::DateTime expiration = {});
    void UnsetModule() { SetModule({}); }

    bool IsRecruits() const { return isRecruits; }
    void SetRecruit(bool recruit) { isRecruits.Set(recruit); }

    // Which of the looks of its kind it has, from 1 on; 0 until it was seen for the first time.
    int Look() const { return look.Value(); }
    void SetLook(int number) { look.Set(number); }

    // The saved value of a parameter; made with the default when there is none yet.
    std::shared_ptr<Korvane::Helpers::ReactiveValue<double>> Get(ParamId* param, double defaultValue);
    void Remove(ParamId* param) { params.Remove(param); }

    static void Describe(Engine::Description<UnitState>& d);

private:
    Korvane::Helpers::ReactiveValue<Engine::DateTime> enterTime;
    ModuleDescriptor module;
    Engine::DateTime moduleExpiration;
    Korvane::Helpers::ReactiveDictionary<ParamDescriptor, Korvane::Helpers::ReactiveValue<double>> params;
    Korvane::Helpers::ReactiveValue<bool> isRecruits;
    Korvane::Helpers::ReactiveValue<int> look;
};

} // namespace Game::Data
