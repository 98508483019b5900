// One placed module of a location: a room, a piece of equipment, or a part of one. The modules form a tree below the
// location's root.
//
// A module of level 0 isn't built. Each level's grade says what the module contributes to the parameters of the tree;
// a contribution goes to the nearest module on the way up that has the parameter.
#pragma once

#include "Game/Data/Ids/Descriptors.h"
#include "Game/Data/Params/ParamEffect.h"
#include "engine/runtime/OrderedMap.h"
#include "packages/helpers/Reactive/ReactiveValue.h"
#include "packages/helpers/Utils/Const.h"

#include <memory>

namespace Core {
class IMoney;
}
namespace Game::Data {
class ModuleInfo;
class ModulesInfo;
class ModulesRecord;
class ParamsInfo;
class SpecializationId;
} // namespace Game::Data

namespace Game::Controller {

class IParam;

class ModuleController : public Engine::Trackable {
public:
    template <class T>
    using Watched = Korvane::Helpers::IReadOnlyReactive<T>;

    // A submodule. What is saved of it replaces the level given here. It counts for nothing before PostInit.
    ModuleController(ModuleController& parent, std::shared_ptr<const Data::ModuleInfo> info,
                     Data::ModuleDescriptor descriptor, int initialLevel, const std::vector<Data::ParamId*>& paramIds);

    // Called when all modules of the location are there, each time its scene is loaded. Besides its way up the tree,
    // the module's effects reach the given modules.
    void PostInit(const std::vector<ModuleController*>& forcedEffectsModules = {});

    const Data::ModuleInfo& Info() const { return *info; }
    const Data::ParamsInfo& ParamsInfo() const { return paramsInfo; }
    const Data::ModuleDescriptor& Descriptor() const { return descriptor; }

    // The tree.
    bool IsRoot() const { return !parent; }
    ModuleController* Parent() const { return parent; }
    int SubmoduleIndex() const { return submoduleIndex; }
    const std::vector<ModuleController*>& Submodules() const { return submodules; }
    // This module, its parent, and so on to the root.
    std::vector<ModuleController*> EnumerateAscending(bool includeSelf);
    // This module, its submodules, theirs, and so on: the nearest first.
    std::vector<ModuleController*> EnumerateDescending(bool includeSelf);
    // Whether that module lies anywhere below this one.
    bool Contains(const ModuleController& submodule) const;

    // Levels and grades.
    Watched<int>& Level() { return *level; }
    // Whether its grade is in force: it is built, and so is all above it.
    Watched<bool>& IsOwned() { return isOwned; }
    bool IsNextGradeAvailable() const;
    // Back to the ground.
    void Reset();
    Korvane::Helpers::ReactiveValue<Data::SpecializationId*> specialization;

    // Upgrades. The buyer pays first, and checks that there is a next grade and room for it.
    // Starts the next level, or reaches it at once when the module has no UpgradeDuration.
    void Upgrade();
    void FinishUpgrade();
    // What it costs now to finish a running one at once.
    std::shared_ptr<Core::IMoney> FinishPrice() const;
    bool IsUpgrading() const { return IsUpgradingDuration(upgradeDurationRemain->Value()); }
    static bool IsUpgradingDuration(float duration) { return duration > Korvane::Helpers::Const::Tiny; }
    // Seconds left of a running upgrade. Whoever shows the construction counts them down; at 0 the level rises.
    Korvane::Helpers::ReactiveValue<float>& UpgradeDurationRemain() const { return *upgradeDurationRemain; }
    // Seconds that an upgrade takes. None when the module doesn't know.
    IParam* TryGetUpgradeDuration() const;
    // Of the next level, or of any. None when it costs nothing or there is no such level.
    std::shared_ptr<Core::IMoney> TryGetPrice() const { return TryGetPrice(*level + 1); }
    std::shared_ptr<Core::IMoney> TryGetPrice(int priceLevel) const;
    // The parameters that the next level would push out of their range or over their capacity.
    std::vector<Data::ParamId*> GetNextGradeFailures();

    // The module's own parameters.
    using ParamsMap = Engine::OrderedMap<const Data::ParamId*, std::shared_ptr<IParam>>;
    const ParamsMap& Params() const { return params; }
    // Throws when it has a parameter of that description already.
    void AddParam(std::shared_ptr<IParam> param);
    // False when it has the parameter already or nothing describes it. A saved value replaces the initial one.
    bool TryAddParam(Data::ParamId* id, double initialValue);
    // None when it has no such parameter.
    IParam* TryGetParam(const Data::ParamId* id) const;
    template <class T>
    T* TryGetParam(const Data::ParamId* id) const {
        return dynamic_cast<T*>(TryGetParam(id));
    }

    // Effects.
    struct ReachedParam {
        IParam& param;
        ModuleController& holder;
    };
    // Whom an effect of this module on that parameter reaches.
    std::vector<ReachedParam> FindEffectedParams(const Data::ParamId* id);
    void ApplyEffect(const Data::ParamEffect& effect);
    void RemoveEffect(const Data::ParamEffect& effect);
    // Whether everything that it reaches stays within its range and capacity.
    bool CanApplyEffect(const Data::ParamEffect& effect);
    // What that parameter gets from this module and those below it, as far as they are owned.
    std::vector<Data::ParamEffect> GetEffects(const Data::ParamId* id) const;
    struct ModuleEffect {
        const ModuleController* module;
        const Data::ParamEffect* effect;
    };
    // What this module gives at a level, followed by what its submodules give at theirs.
    std::vector<ModuleEffect> GetEffectsSinceGrading(int gradeLevel, bool checkOwned) const;
    // The same with one effect for each parameter.
    std::vector<Data::ParamEffect> GetEffectsSinceGradingAccumulated(int gradeLevel) const {
        return Accumulate(GetEffectsSinceGrading(gradeLevel, false));
    }

    std::string ToString() const { return "ModuleController[" + source + "]"; }

protected:
    // The root. It has no level of its own and is always owned.
    ModuleController(const Data::ModulesInfo& modulesInfo, const Data::ParamsInfo& paramsInfo,
                     Data::ModulesRecord& saved, std::shared_ptr<const Data::ModuleInfo> info,
                     Data::ModuleDescriptor descriptor);

private:
    static std::vector<Data::ParamEffect> Accumulate(const std::vector<ModuleEffect>& given);
    void Persist(Data::ParamId* id, IParam& param);
    void OnUpgradeDuration(float before, float now);
    void ApplyGrade();
    // Its own, and those of what is built in it.
    void ApplyBuiltGrades();
    // What is under construction gives already what its next level's grading says, and so does what is built in it.
    bool IsPartOfConstruction() const {
        return isInConstruction || (parent && *level > 0 && parent->IsPartOfConstruction());
    }
    void OnOwned(bool owned);

    const Data::ModulesInfo& modulesInfo;
    const Data::ParamsInfo& paramsInfo;
    Data::ModulesRecord& saved;
    std::shared_ptr<const Data::ModuleInfo> info;
    Data::ModuleDescriptor descriptor;
    std::string source; // under this name its contributions stand in parameters
    ModuleController* parent = nullptr;
    int submoduleIndex = 0;
    std::vector<ModuleController*> submodules;
    std::vector<ModuleController*> forcedEffectsModules;
    std::vector<Data::ParamEffect> effectsInForce;

    ParamsMap params;
    std::shared_ptr<IParam> levelParam;                          // a free one for the root
    std::shared_ptr<Korvane::Helpers::ReactiveValue<int>> level; // levelParam as a whole number
    Korvane::Helpers::ReactiveValue<bool> isOwned;
    std::shared_ptr<Korvane::Helpers::ReactiveValue<float>> upgradeDurationRemain;
    bool isInConstruction = false;
};

} // namespace Game::Controller
