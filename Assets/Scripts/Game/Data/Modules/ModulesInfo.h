// All modules of the game, by location: the table Tables/modules.tsv.
//
// Rows are shared: who holds one keeps it when a new table arrives.
#pragma once

#include "Game/Data/Ids/Descriptors.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "engine/runtime/OrderedMap.h"
#include "packages/helpers/Ranges/Ranges.h"
#include "packages/helpers/Tables/RemoteData.h"

namespace Game::Data {

class IParamResolver;
struct ModuleColumn;
struct ResolvedParam;

class ModulesInfo final : public Korvane::Helpers::RemoteData {
public:
    using Row = std::shared_ptr<ModuleInfo>;
    // A module's index is its place in the list of its kind.
    using NamedModules = Engine::OrderedMap<const ModuleId*, std::vector<Row>>;

    ParamsContainerId* paramsContainerId = nullptr;
    float additionalConstructorRate = 0.1f; // how much shorter each further builder makes a construction
    ModulePreview unknownModulePreview;

    // What modules cost, in the order in which the table names it.
    const std::vector<ParamId*>& CostParams() const { return costParams; }
    // The location as a whole. One that the table doesn't know gets a module that does nothing.
    Row GetRoot(LocationId* location) const;
    // None for a location without modules.
    const NamedModules* TryGet(const LocationId* location) const { return locatedNamedModules.Find(location); }
    // None when the location has no module of that kind. Beyond the last one the last one counts.
    Row TryGet(const LocationId* location, const ModuleId* module, int index) const;
    // None when the module has no picture of its own: then the unknown one serves.
    const ModulePreview* TryGetModuleView(const ModuleDescriptor& module) const;

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<ModulesInfo>& d);

protected:
    void OnData(Korvane::Helpers::TableReader& table) override;

private:
    struct ModulePreviewRange {
        Korvane::Helpers::FloatRange indexRange;
        ModulePreview modulePreview;
        static void Describe(Engine::Description<ModulePreviewRange>& d);
    };
    struct ModulePreviewInfo {
        ModuleId* moduleId = nullptr;
        std::vector<ModulePreviewRange> previewRanges; // a single one serves every index
        static void Describe(Engine::Description<ModulePreviewInfo>& d);
    };
    struct ConvertParamInfo {
        ParamId* paramId = nullptr;
        float multiplier = 1;
        static void Describe(Engine::Description<ConvertParamInfo>& d);
    };

    ModuleInfo::Grade ReadGrade(Korvane::Helpers::TableReader& table, const ModuleInfo& info,
                                std::vector<ParamId*>& costs) const;
    std::vector<ParamEffect> ReadEffects(Korvane::Helpers::TableReader& table, std::string_view section,
                                         const ModuleInfo& info, std::vector<ParamId*>& costs) const;
    ResolvedParam Resolve(const ModuleColumn& column) const;

    std::vector<ModulePreviewInfo> modulePreviewInfos;
    std::vector<ConvertParamInfo> paramConversions;
    std::vector<std::shared_ptr<IParamResolver>> paramResolvers; // the first that knows a column counts
    std::vector<ParamId*> costParams;
    mutable Engine::OrderedMap<const LocationId*, NamedModules> locatedNamedModules;
};

} // namespace Game::Data
