// One placed module of a location: a room, a piece of equipment, or a part of one. The modules form a tree below the
// location's root.
//
// A module of level 0 isn't built. Each level's grade says what the module contributes to the parameters of the tree;
// a contribution goes to the nearest module on the way up that has the parameter.
#pragma once

#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Data/Modules/ModuleInfo.h"

namespace Core {
class IMoney;
}
namespace Game::Data {
class ModulesInfo;
class ModulesRecord;
class ParamsInfo;
} // namespace Game::Data

namespace Game::Controller {

class ModuleController : public ModuleState {
public:
    // A submodule. What is saved of it replaces the level given here. It counts for nothing before PostInit.
    ModuleController(ModuleController& parent, std::shared_ptr<const Data::ModuleInfo> info,
                     Data::ModuleDescriptor descriptor, int initialLevel, const std::vector<Data::ParamId*>& paramIds);

    // Called when all modules of the location are there, each time its scene is loaded. Besides its way up the tree,
    // the module's effects reach the given modules.
    void PostInit(const std::vector<ModuleController*>& forcedEffectsModules = {});

    const Data::ParamsInfo& ParamsInfo() const { return paramsInfo; }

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

    // Of its level, and of the level above. At the ground both are the first one, and at the top both are the last one.
    const Data::ModuleInfo::Grade& CurrentGrade() const { return info->GetGrade(*level - 1); }
    const Data::ModuleInfo::Grade& NextGrade() const { return info->GetGrade(*level); }
    bool IsNextGradeAvailable() const;
    // Back to the ground.
    void Reset();

    // Upgrades. The buyer pays first, and checks that there is a next grade and room for it.
    // Starts the next level, or reaches it at once when the module has no UpgradeDuration.
    void Upgrade();
    void FinishUpgrade();
    // What it costs now to finish a running one at once.
    std::shared_ptr<Core::IMoney> FinishPrice() const;
    // Seconds that an upgrade takes. None when the module doesn't know.
    IParam* TryGetUpgradeDuration() const;
    // Of the next level, or of any. None when it costs nothing or there is no such level.
    std::shared_ptr<Core::IMoney> TryGetPrice() const { return TryGetPrice(*level + 1); }
    std::shared_ptr<Core::IMoney> TryGetPrice(int priceLevel) const;
    // The parameters that the next level would push out of their range or over their capacity.
    std::vector<Data::ParamId*> GetNextGradeFailures();

    // Throws when it has a parameter of that description already.
    void AddParam(std::shared_ptr<IParam> param);
    // False when it has the parameter already or nothing describes it. A saved value replaces the initial one.
    bool TryAddParam(Data::ParamId* id, double initialValue);

    // Effects.
    template <class T>
    struct Reached {
        T& param;
        ModuleController& holder;
    };
    using ReachedParam = Reached<IParam>;
    // Whom an effect of this module on that parameter reaches.
    std::vector<ReachedParam> FindEffectedParams(const Data::ParamId* id);
    // Only those of that class.
    template <class T>
    std::vector<Reached<T>> FindEffectedParams(const Data::ParamId* id) {
        std::vector<Reached<T>> ofThatClass;
        for (const ReachedParam& reached : FindEffectedParams(id))
            if (T* const param = dynamic_cast<T*>(&reached.param))
                ofThatClass.push_back({*param, reached.holder});
        return ofThatClass;
    }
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
    std::string source; // under this name its contributions stand in parameters
    ModuleController* parent = nullptr;
    int submoduleIndex = 0;
    std::vector<ModuleController*> submodules;
    std::vector<ModuleController*> forcedEffectsModules;
    std::vector<Data::ParamEffect> effectsInForce;

    std::shared_ptr<IParam> levelParam; // a free one for the root
    bool isInConstruction = false;
};

} // namespace Game::Controller
