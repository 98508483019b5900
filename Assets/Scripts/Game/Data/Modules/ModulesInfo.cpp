#include "Game/Data/Modules/ModulesInfo.h"

#include "Game/Data/Modules/ParamResolvers.h"
#include "Game/Data/Tables/TableReader.h"
#include "engine/runtime/Words.h"

namespace Game::Data {

ModulesInfo::Row ModulesInfo::GetRoot(LocationId* location) const {
    ModuleId* const root = ModuleIds::Root();
    std::vector<Row>& rows = locatedNamedModules[location][root];
    if (rows.empty()) {
        rows.push_back(ModuleInfo::Mock(location, root));
        rows.front()->modulePreview = &unknownModulePreview;
    }
    return rows.front();
}

ModulesInfo::Row ModulesInfo::TryGet(const LocationId* location, const ModuleId* module, int index) const {
    const NamedModules* const modules = TryGet(location);
    const std::vector<Row>* const rows = modules ? modules->Find(module) : nullptr;
    if (!rows || rows->empty())
        return nullptr;
    return (*rows)[size_t(std::clamp(index, 0, int(rows->size()) - 1))];
}

const ModulePreview* ModulesInfo::TryGetModuleView(const ModuleDescriptor& module) const {
    const auto info = std::ranges::find(modulePreviewInfos, module.id, &ModulePreviewInfo::moduleId);
    if (info == modulePreviewInfos.end())
        return nullptr;
    const auto& ranges = info->previewRanges;
    const auto range = ranges.size() == 1 ? ranges.begin() : std::ranges::find_if(ranges, [&](const auto& each) {
        return each.indexRange.Contains(float(module.index));
    });
    return range == ranges.end() ? nullptr : &range->modulePreview;
}

// "Bed:1;3" names the kind Bed and says which of the beds that follow are like this one.
static std::vector<int> ReadRepeats(std::string_view cell) {
    std::vector<int> indexes;
    for (const std::string_view part : Engine::WordsOf(cell.substr(cell.find(':') + 1), ';')) {
        const std::optional<int> index = Core::To::Int(part);
        if (!index)
            throw std::invalid_argument("'" + std::string(part) + "' is no index of a repeated module.");
        indexes.push_back(*index);
    }
    if (indexes.empty())
        throw std::invalid_argument("'" + std::string(cell) + "' names no index of a repeated module.");
    return indexes;
}

void ModulesInfo::OnData(const Korvane::Helpers::Table& table) {
    TableReader reader(*this, table, 2);
    decltype(locatedNamedModules) modules;
    std::vector<ParamId*> costs;
    const auto append = [&](const Row& info) {
        std::vector<Row>& rows = modules[info->location][info->module];
        info->index = int(rows.size());
        rows.push_back(info);
    };

    std::vector<int> repeats;
    Row repeated, last;
    bool isRejected = false;
    while (reader.Next()) {
        const std::string_view kind = reader.Cell(1);
        LocationId* const location = reader.Id<LocationIds>(0);
        ModuleId* const module = ModuleIds::TryGet(kind.substr(0, kind.find(':')));
        if (!location || !module) {
            // Further grades of a module that isn't read are not worth a word each.
            if (!isRejected || reader.Cell(0) != "")
                reader.Reject("Unknown module {0}/{1}", reader.Cell(0), kind);
            isRejected = true;
            continue;
        }
        isRejected = false;

        const auto info = std::make_shared<ModuleInfo>(location, module);
        info->modulePreview = &unknownModulePreview;
        info->index = int(modules[location][module].size());
        if (repeated && last->module != module) {
            for (int i = info->index; i <= std::ranges::max(repeats); i++)
                append(std::ranges::count(repeats, i) ? repeated : last);
            append(last);
            repeated = nullptr;
        }
        do
            info->grades.push_back({ReadEffects(reader, "before", *info, costs),
                                    ReadEffects(reader, "grading", *info, costs),
                                    ReadEffects(reader, "after", *info, costs)});
        while (reader.NextContinues());

        if (kind.find(':') != std::string_view::npos) {
            repeats = ReadRepeats(kind);
            repeated = info;
        }
        append(info);
        last = info;
    }
    reader.Finish(!modules.IsEmpty());
    locatedNamedModules = std::move(modules);
    costParams = std::move(costs);
}

std::vector<ParamEffect> ModulesInfo::ReadEffects(const TableReader& reader, std::string_view section,
                                                  const ModuleInfo& info, std::vector<ParamId*>& costs) const {
    std::vector<ParamEffect> effects;
    for (const size_t column : reader.Columns(section))
        for (const auto& resolver : paramResolvers) {
            const ResolvedParam resolved =
                resolver->Resolve({reader.ParamName(column), info.location, info.module, info.index});
            if (resolved.param && resolved.isCost && !std::ranges::count(costs, resolved.param))
                costs.push_back(resolved.param);
            std::optional<ParamEffect> effect =
                ParamEffect::TryParse(resolved.param, reader.Cell(column), resolved.multiplier);
            if (!effect)
                continue;
            const auto conversion = std::ranges::find(paramConversions, effect->param, &ConvertParamInfo::paramId);
            if (conversion != paramConversions.end())
                effect->value *= double(conversion->multiplier);
            effects.push_back(*effect);
            break;
        }
    return effects;
}

void ModulesInfo::ModulePreviewRange::Describe(Engine::Description<ModulePreviewRange>& d) {
    d.Authored("indexRange", &ModulePreviewRange::indexRange);
    d.Authored("modulePreview", &ModulePreviewRange::modulePreview);
}
void ModulesInfo::ModulePreviewInfo::Describe(Engine::Description<ModulePreviewInfo>& d) {
    d.Authored("moduleId", &ModulePreviewInfo::moduleId);
    d.Authored("previewRanges", &ModulePreviewInfo::previewRanges);
}
void ModulesInfo::ConvertParamInfo::Describe(Engine::Description<ConvertParamInfo>& d) {
    d.Authored("paramId", &ConvertParamInfo::paramId);
    d.Authored("multiplier", &ConvertParamInfo::multiplier);
}
void ModulesInfo::Describe(Engine::Description<ModulesInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored("paramsContainerId", &ModulesInfo::paramsContainerId);
    d.Authored("additionalConstructorRate", &ModulesInfo::additionalConstructorRate);
    d.Authored("modulePreviewInfos", &ModulesInfo::modulePreviewInfos);
    d.Authored("unknownModulePreview", &ModulesInfo::unknownModulePreview);
    d.Authored("paramConversions", &ModulesInfo::paramConversions);
    d.Authored("paramResolvers", &ModulesInfo::paramResolvers);
}

} // namespace Game::Data
