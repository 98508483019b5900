/*
 * Tells the analytics the state of one location and follows its changes. The first Tell sets up
 * the listeners and fills a list of functions, each of which tells one or more values; every Tell
 * then runs that whole list. The same helpers serve both ways, so a value has the same name on
 * entering as on changing. Constructions, staff changes and equipment also go to the controller as
 * events of their own.
 */
#include "Game/Controller/Analytics/LocationReport.h"

#include "Core/Extensions/StringExtensions.h"
#include "Game/Controller/Analytics/AnalyticsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/RootModuleController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Data/AnalyticsInfo.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/Data/Params/ParamInfo.h"

#include <algorithm>
#include <numeric>

namespace Game::Controller {

using Data::LinkedParamPurpose;
using Data::ModuleId;
using Data::ParamId;
using Data::SpecializationId;

// Modules that are not owned add nothing, whatever their level: owned levels 3 and 2 beside an
// unowned 4 make 5.
static int SumOfLevels(const std::vector<ModuleController*>& modules) {
    return std::accumulate(modules.begin(), modules.end(), 0, [](int sum, ModuleController* module) {
        return sum + (module->IsOwned() ? module->Level().Value() : 0);
    });
}

void LocationReport::Tell() {
    // Watching waits until now because it walks through the modules of the location. It always
    // adds the quest count at least, so the list is not empty afterwards and the listeners are
    // added only once.
    if (facts.empty())
        Watch();
    for (const auto& tell : facts)
        tell();
}

void LocationReport::Watch() {
    WatchParams();
    WatchUnits();
    WatchConstructions();
    WatchBuildings();
    WatchSpecializations();
    WatchAs<int>(location.Slot().archivedQuestCount, "m_quest_complete");
}

// One function serves as both listener and fact. It holds the value by reference, so the value has
// to live as long as this report listens. As an int the fraction is cut off: 7.9 is told as 7.
template <class T, class U>
void LocationReport::WatchAs(Korvane::Helpers::IReadOnlyReactive<U>& value, const std::string& name) {
    const auto tell = [this, &value, name] { analytics.SetUntracked(name, T(value.Value())); };
    value.OnChanged.AddListener(this, tell);
    facts.push_back(tell);
}

void LocationReport::WatchParams() {
    RootModuleController& root = location.RootModule();
    for (const ParamId* const id : rootParams) {
        IParam* const param = root.TryGetParam(id);
        // Not every location has each of the parameters, and a missing one is simply not told.
        if (!param)
            continue;
        const std::string name = "player_" + Core::ToSnakeCase(id->Name());
        WatchAs<double>(*param, name);
        // Linked parameters share the base name: beside "player_x" there may be "player_x_gen" and
        // "player_x_limit", each only if the link is set and the location has that parameter.
        for (const auto& [purpose, ending] :
             {std::pair(LinkedParamPurpose::Generator, "_gen"), std::pair(LinkedParamPurpose::Capacity, "_limit")}) {
            const ParamId* const linked = param->Info() ? param->Info()->TryGet(purpose) : nullptr;
            if (IParam* const other = linked ? root.TryGetParam(linked) : nullptr)
                WatchAs<double>(*other, name + ending);
        }
    }
}

void LocationReport::WatchUnits() {
    RootModuleController& root = location.RootModule();
    if (IParam* const staff = root.TryGetParam(analytics.GameInfo().staffGroup->countParam)) {
        // Before the player sees the location, the team comes out of the save: nobody is hired then.
        const auto count = [this, staff] {
            if (location.IsActive())
                analytics.CountStaff(*staff);
        };
        staff->OnChanged.AddListener(this, count);
        // Activation hands over the number that later changes are compared with.
        location.OnActivated.AddListener(this, count);
    }
    for (Data::UnitsGroup* const group : Data::UnitsGroups::All()) {
        if (IParam* const count = root.TryGetParam(group->countParam)) {
            std::string name = group->countParam->Name();
            // The word is cut out wherever it occurs, so "GuardsCount" becomes "Guards". Each
            // round shortens the name, so the loop ends. The exits below keep their full name.
            for (size_t at; (at = name.find("Count")) != name.npos;)
                name.erase(at, 5);
            WatchAs<int>(*count, "player_" + Core::ToSnakeCase(name));
        }
        if (IParam* const exits = root.TryGetParam(group->exitsCountParam))
            WatchAs<int>(*exits, "m_" + Core::ToSnakeCase(group->exitsCountParam->Name()));
    }
}

// Whatever can still be built. Parts of a room are equipment.
void LocationReport::WatchConstructions() {
    for (ModuleController* const module : location.RootModule().EnumerateDescending(false)) {
        // This is decided once, on the first visit: what is owned by then is never told as started
        // or finished.
        if (module->IsOwned() || module->Submodules().empty())
            continue;
        // The remaining time changes throughout the work. Only the step from not upgrading to
        // upgrading is a start; the steps after it are passed over.
        module->UpgradeDurationRemain().OnChange.AddListener(this, [this, module](float before, float now) {
            if (!ModuleController::IsUpgradingDuration(before) && ModuleController::IsUpgradingDuration(now))
                analytics.BuildingStarted(*module);
        });
        module->IsOwned().OnChanged.AddListener(this, [this, module](bool isOwned) {
            if (isOwned)
                analytics.BuildingFinished(*module);
        });
    }
}

void LocationReport::WatchBuildings() {
    for (const ModuleId* const kind : location.ModuleIds()) {
        const Modules modules = location.Get(kind);
        // Kinds whose modules have no parts at all are left out, and so are kinds without any
        // module here, since all_of holds for an empty list.
        if (std::ranges::all_of(modules, [](auto* module) { return module->Submodules().empty(); }))
            continue;
        for (ModuleController* const module : modules) {
            module->IsOwned().OnChanged.AddListener(this, [this, kind] { TellOwned(*kind); });
            for (ModuleController* const part : module->Submodules())
                part->Level().OnChanged.AddListener(this, [this, kind, part] { OnEquipment(*part, *kind); });
        }
        // On entering, each kind tells its own numbers and, along with them, the totals of the
        // location.
        facts.push_back([this, kind] {
            TellOwned(*kind);
            TellUpgrades(*kind);
        });
    }
}

void LocationReport::WatchSpecializations() {
    for (const SpecializationId* const each : Data::SpecializationIds::All()) {
        if (each == Data::SpecializationIds::None())
            continue;
        const std::string name =
            "m_upgrades_" + each->targetModuleId->ToLocalizationId() + "_" + each->ToLocalizationId();
        const Modules modules = location.Get(each->moduleId);
        // The function keeps its own copy of the list, so the sum covers the modules found on the
        // first visit. A change in one of them tells the sum of all.
        const auto tell = [this, name, modules] { analytics.SetUntracked(name, SumOfLevels(modules)); };
        for (ModuleController* const module : modules)
            module->Level().OnChanged.AddListener(this, tell);
        facts.push_back(tell);
    }
}

void LocationReport::TellOwned(const ModuleId& kind) const {
    const auto isOwned = [](ModuleController* module) { return module->IsOwned().Value(); };
    // The total counts only owned modules that have parts, while the number for the kind above it
    // counts every owned one.
    const auto isBuilding = [](ModuleController* module) { return module->IsOwned() && !module->Submodules().empty(); };
    analytics.SetUntracked("m_buildings_" + kind.ToLocalizationId(),
                           int(std::ranges::count_if(location.Get(&kind), isOwned)));
    analytics.SetUntracked("m_buildings", int(std::ranges::count_if(location.Modules(), isBuilding)));
}

// For one kind the levels of the parts are added up over all its modules: owned parts at 3 and 1
// in one room and at 2 in another make 6.
void LocationReport::TellUpgrades(const ModuleId& kind) const {
    int levels = 0;
    for (const ModuleController* const module : location.Get(&kind))
        levels += SumOfLevels(module->Submodules());
    analytics.SetUntracked("m_upgrades_" + kind.ToLocalizationId(), levels);
    // A copy, as the modules with parts are struck from it and the location's own list must stay
    // whole. What remains are the parts, so the levels of the rooms do not enter the total.
    Modules parts = location.Modules();
    std::erase_if(parts, [](const ModuleController* module) { return !module->Submodules().empty(); });
    analytics.SetUntracked("m_upgrades", SumOfLevels(parts));
}

// What stands in the whole house belongs to no room.
void LocationReport::OnEquipment(ModuleController& part, const ModuleId& kind) const {
    // The levels are told for every part, before the check below, which holds back only the event.
    TellUpgrades(kind);
    const std::string& room = part.Parent()->Info().LocalizationNameId();
    if (room != "rooms" && room != "sector")
        analytics.LogEventFirebase("Equipment_Up", {{"ID", part.Info().LocalizationNameId()},
                                                    {"Level", part.Level().Value()},
                                                    {"Income", analytics.GetMoneyGeneration()}});
}

} // namespace Game::Controller
