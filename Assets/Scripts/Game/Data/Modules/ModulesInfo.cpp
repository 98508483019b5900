/*
 * Turns the modules table into rows grouped by location and kind, and answers lookups in them.
 * OnData walks the table; ReadGrade collects the three sections of a grade through ReadEffects,
 * which asks the authored resolvers what a column means for the module at hand. Results gather in
 * local variables and replace the members at the end, so the old rows stay in use until the table
 * is read through. Among the lookups GetRoot stands apart, as it may add to the map. Check reports
 * mistakes in the content without changing it.
 */
#include "Game/Data/Modules/ModulesInfo.h"

#include "Core/Extensions/To.h"
#include "Game/Data/Check/Rules.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ParamResolvers.h"
#include "engine/runtime/Words.h"

#include <set>

namespace Game::Data {

using Korvane::Helpers::TableReader;

// Creates the missing entry in the mutable map although the method is const, so later calls return
// the same mock until OnData replaces the map. The mock's preview points at a member of this
// object and is valid only as long as the object is.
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
    // Out of three beds, index 7 gives the one at 2, and a negative index gives the first. The
    // check for an empty list above keeps the upper bound from becoming -1.
    return (*rows)[size_t(std::clamp(index, 0, int(rows->size()) - 1))];
}

const ModulePreview* ModulesInfo::TryGetModuleView(const ModuleDescriptor& module) const {
    // Searching from the back lets the last entry for a module win over earlier ones. If none of
    // its ranges fits, the earlier entries aren't tried.
    const auto latestFirst = modulePreviewInfos | std::views::reverse;
    const auto info = std::ranges::find(latestFirst, module.id, &ModulePreviewInfo::moduleId);
    if (info == latestFirst.end())
        return nullptr;
    const auto& ranges = info->previewRanges;
    // A single range is taken without a look at its bounds. Among several, the first that contains
    // the index counts; with none in the list, find_if returns the end and the result is null.
    const auto range = ranges.size() == 1 ? ranges.begin() : std::ranges::find_if(ranges, [&](const auto& each) {
        return each.indexRange.Contains(float(module.index));
    });
    return range == ranges.end() ? nullptr : &range->modulePreview;
}

// "Bed:1;3" names the kind Bed and says which of the beds that follow are like this one.
static std::vector<int> ReadRepeats(TableReader& table, std::string_view kind) {
    // Bounds the indexes to 0 to 999, because OnData loops up to the largest of them. A part
    // outside that range, or one that is no number, draws a complaint and is left out; the other
    // parts still count. "Bed:1;3" gives 1 and 3, and a kind without a colon gives an empty list.
    static constexpr int MostModules = 1000;
    std::vector<int> indexes;
    if (const size_t colon = kind.find(':'); colon != std::string_view::npos)
        for (const std::string_view part : Engine::WordsOf(kind.substr(colon + 1), ';')) {
            const std::optional<int> index = Core::To::Int(part);
            if (index && *index >= 0 && *index < MostModules)
                indexes.push_back(*index);
            else
                table.Complain(1, "'{0}' is no index of a repeated module", part);
        }
    return indexes;
}

// Reads one module per turn of the outer loop, with one grade for its own row and one for each row
// that continues it.
void ModulesInfo::OnData(TableReader& table) {
    table.SetTitleRows(2);
    decltype(locatedNamedModules) modules;
    std::vector<ParamId*> costs;
    const auto append = [&](const Row& info) {
        std::vector<Row>& rows = modules[info->location][info->module];
        info->index = int(rows.size());
        rows.push_back(info);
    };

    std::vector<int> repeats;
    Row repeated, last;
    while (table.Next()) {
        const std::string_view kind = table.Cell(1);
        LocationId* const location = table.Id<LocationIds>(0);
        // Only the part before the colon names the kind. Without a colon find returns npos, and
        // substr then takes the whole cell.
        ModuleId* const module = ModuleIds::TryGet(kind.substr(0, kind.find(':')));
        if (!location || !module) {
            table.Reject(location ? 1 : 0, "Unknown module {0}/{1}", table.Cell(0), kind);
            // Passes over the rows that continue the rejected module, so its further grades are
            // dropped together with it.
            while (table.NextContinues()) {
            }
            continue;
        }

        const auto info = std::make_shared<ModuleInfo>(location, module);
        info->modulePreview = &unknownModulePreview;
        // The index must be set before the grades are read, since ReadGrade passes it on to the
        // resolvers, and what a column means can depend on it.
        info->index = int(modules[location][module].size());
        if (repeated && last->module != module) {
            for (int i = info->index; i <= std::ranges::max(repeats); i++)
                append(std::ranges::count(repeats, i) ? repeated : last);
            append(last);
            repeated = nullptr;
        }
        if (std::vector<int> indexes = ReadRepeats(table, kind); !indexes.empty()) {
            repeats = std::move(indexes);
            repeated = info;
        }
        // The body runs before the first NextContinues, so a module gets at least one grade, as
        // GetGrade and InitialLevel need. A row with two continuing rows gives three grades.
        do
            info->grades.push_back(ReadGrade(table, *info, costs));
        while (table.NextContinues());
        append(info);
        last = info;
    }
    // From here on the lookups use the new rows. Mocks that GetRoot had put into the old map leave
    // it too.
    locatedNamedModules = std::move(modules);
    costParams = std::move(costs);
}

ModuleInfo::Grade ModulesInfo::ReadGrade(TableReader& table, const ModuleInfo& info,
                                         std::vector<ParamId*>& costs) const {
    // Braces evaluate their parts from left to right, so costs gets its parameters in the order
    // before, grading, after.
    const ModuleInfo::Grade grade{ReadEffects(table, "before", info, costs), ReadEffects(table, "grading", info, costs),
                                  ReadEffects(table, "after", info, costs)};
    // Goes by the parameter, not by the column: whatever was found to be a cost so far, for this
    // module or an earlier one, counts as a price. The sections must therefore be read first.
    const auto isPrice = [&](const ParamEffect& effect) { return std::ranges::count(costs, effect.param) > 0; };
    const bool hasPrice = std::ranges::any_of(grade.grading, isPrice);
    // The caller appends a grade only after this returns, so an empty list means that this is the
    // first one. The first may be free, later ones are expected to have a price. The complaint
    // doesn't drop the grade.
    if (!info.grades.empty() && !hasPrice)
        table.Complain("This grade costs nothing");
    // InitialLevel looks at MoneySoft alone. A first grade priced only in something else would
    // leave the module at level 1 from the start, in spite of its price.
    if (info.grades.empty() && hasPrice && !grade.grading.TryGet(ParamIds::MoneySoft()))
        table.Complain("Only a price in {0} keeps a module from being there at the start", *ParamIds::MoneySoft());
    return grade;
}

// Goes through the columns of one section and returns the effects in column order. Columns that no
// resolver knows and cells without a value are passed over.
std::vector<ParamEffect> ModulesInfo::ReadEffects(TableReader& table, std::string_view section, const ModuleInfo& info,
                                                  std::vector<ParamId*>& costs) const {
    std::vector<ParamEffect> effects;
    for (const size_t column : table.Columns(section)) {
        const ResolvedParam resolved = Resolve({table.Title(column), info.location, info.module, info.index});
        if (!resolved.param)
            continue;
        // The parameter is noted as soon as its column is known to be a cost, even if the cell
        // holds nothing. Each is noted once, in the order of first sight, which CostParams
        // promises.
        if (resolved.isCost && !std::ranges::count(costs, resolved.param))
            costs.push_back(resolved.param);
        const auto parse = [&](std::string_view cell) {
            return ParamEffect::TryParse(resolved.param, cell, resolved.multiplier);
        };
        std::optional<ParamEffect> effect = table.Read(column, parse, "a number");
        if (!effect)
            continue;
        // Cost cells are multiplied by -1, so 500 becomes -500 and passes, while -500 becomes 500
        // and is left out with a complaint.
        if (resolved.isCost && effect->value > 0) {
            table.Complain(column, "A price below 0 would pay the player");
            continue;
        }
        // Comes after the sign check and applies to prices and other effects alike: with a
        // multiplier of 2, a price of -500 is stored as -1000. The first conversion for a
        // parameter counts.
        const auto conversion = std::ranges::find(paramConversions, effect->param, &ConvertParamInfo::paramId);
        if (conversion != paramConversions.end())
            effect->value *= double(conversion->multiplier);
        effects.push_back(*effect);
    }
    return effects;
}

// The authored order of the resolvers decides when several know a column. A resolver that returns
// no parameter lets the next one try; an empty result makes ReadEffects skip the column.
ResolvedParam ModulesInfo::Resolve(const ModuleColumn& column) const {
    for (const auto& resolver : paramResolvers)
        if (const ResolvedParam resolved = resolver->Resolve(column); resolved.param)
            return resolved;
    return {};
}

void ModulesInfo::ModulePreviewRange::Describe(Engine::Description<ModulePreviewRange>& d) {
    d.Authored<&ModulePreviewRange::indexRange, &ModulePreviewRange::modulePreview>();
}
void ModulesInfo::ModulePreviewInfo::Describe(Engine::Description<ModulePreviewInfo>& d) {
    d.Authored<&ModulePreviewInfo::moduleId, &ModulePreviewInfo::previewRanges>();
}
void ModulesInfo::ConvertParamInfo::Describe(Engine::Description<ConvertParamInfo>& d) {
    d.Authored<&ConvertParamInfo::paramId, &ConvertParamInfo::multiplier>();
}

// Tests a grade and names its place in the complaints, with grades counted from 1. Effects in
// grading may be of any behaviour; those before and after must be Accumulators.
static void CheckGrade(const ModuleInfo& module, size_t position, Engine::Complaints& complaints) {
    const ModuleInfo::Grade& grade = module.grades[position];
    const std::string place =
        Engine::Format("{0}/{1} {2}, grade {3}", *module.location, *module.module, module.index, position + 1);
    for (const ParamEffects* const effects : {&grade.before, &grade.after})
        for (const ParamEffect& effect : *effects)
            if (!Is(effect.param, ParamBehaviour::Accumulator))
                complaints.Add("{0}: {1} isn't an Accumulator, so the effect does nothing", place, *effect.param);
    // TryGetSince leaves out the section before, so a duration there passes and one in grading or
    // after is reported.
    if (grade.TryGetSince(ParamIds::UpgradeDuration()))
        complaints.Add("{0}: UpgradeDuration belongs into the section 'before'", place);
}

// What everybody and everything needs room for.
static std::set<const ParamId*> Capacities(const LocationId& location) {
    std::set<const ParamId*> capacities;
    for (const UnitsGroup* const group : UnitsGroups::All())
        capacities.insert(group->capacityParam);
    for (const auto& item : Info<ItemsInfo>().Get(&location))
        capacities.insert(item->common.capacityParamId);
    capacities.erase(nullptr);
    return capacities;
}

void ModulesInfo::Check(Engine::Complaints& complaints) const {
    for (const auto& location : Info<LocationsInfo>().All()) {
        const NamedModules* const kinds = TryGet(location->id);
        // Without a Root the location gets this one complaint, and its capacities and grades
        // aren't checked.
        if (!kinds || !kinds->Contains(ModuleIds::Root())) {
            complaints.Add("{0} has no Root in the table of modules", *location->id);
            continue;
        }
        for (const ParamId* const capacity : Capacities(*location->id))
            if (AtStart(*location->id, capacity) < 1)
                complaints.Add("{0} begins without {1}: its Root must give it, or what stands there from the start",
                               *location->id, *capacity);
        for (const auto& [kind, rows] : *kinds)
            for (const Row& row : rows)
                for (size_t i = 0; i < row->grades.size(); i++)
                    CheckGrade(*row, i, complaints);
    }
    // Index 0 stands for the whole kind, so pictures for higher indexes aren't looked at. The else
    // belongs to the inner if: a kind without a preview is reported, except for Root.
    for (ModuleId* const module : ModuleIds::All())
        if (const ModulePreview* const preview = TryGetModuleView({module, 0}))
            CheckIcon(complaints, preview->icon, module->ToString());
        else if (module != ModuleIds::Root())
            complaints.Add("{0} has no preview in ModulesInfo", *module);
}

// The map of modules and costParams aren't listed, as OnData fills them from the table.
void ModulesInfo::Describe(Engine::Description<ModulesInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored<&ModulesInfo::paramsContainerId, &ModulesInfo::additionalConstructorRate,
               &ModulesInfo::modulePreviewInfos, &ModulesInfo::unknownModulePreview, &ModulesInfo::paramConversions,
               &ModulesInfo::paramResolvers>();
}

} // namespace Game::Data
