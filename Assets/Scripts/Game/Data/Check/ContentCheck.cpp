#include "Game/Data/Check/ContentCheck.h"

#include "Game/Data/Check/CheckedContent.h"

#include <set>

namespace Game::Data {

// Saved keys divide a name from its number at the first "_", and names are looked up by letters and digits alone.
template <class TIds>
static void CheckNames(CheckedContent& c) {
    std::set<std::string> names;
    for (const auto* const id : TIds::All()) {
        if (id->Name().find_first_of("_ ") != std::string::npos)
            c.Report("{0}: names must hold no '_' and no blank", *id);
        if (!names.insert(Core::ToLookupName(id->Name())).second)
            c.Report("{0}: another name has the same letters and digits", *id);
    }
    // The slots of locations are named after them, their clocks' slots end in "Time".
    if constexpr (std::is_same_v<TIds, LocationIds>)
        for (const std::string& name : names)
            if (names.contains(name + "time"))
                c.Report("{0}Time can't be a location beside {0}", name);
}

static void Load(CheckedContent& c) {
    const auto keepAs = [](Engine::Asset& asset, auto*&... infos) {
        ((infos = infos ? infos : dynamic_cast<std::remove_reference_t<decltype(infos)>>(&asset)), ...);
    };
    for (const auto& asset : Engine::Assets::All<Engine::Asset>("Infos"))
        keepAs(*asset, c.params, c.units, c.modules, c.locations, c.schedule, c.necessities, c.items, c.quests,
               c.research);
    if (!c.params || !c.units || !c.modules || !c.locations || !c.schedule || !c.necessities || !c.items || !c.quests ||
        !c.research)
        c.Report("Resources/Infos lacks an info that the check needs");
}

std::vector<std::string> CheckContent() {
    CheckedContent c;
    // Whatever is logged as a warning or worse while loading is a mistake.
    const auto listener = Engine::Make<Engine::Trackable>();
    Engine::Log::OnMessage().AddListener(listener.get(), [&c](const Engine::LogEntry& entry) {
        if (entry.level > Engine::LogLevel::Info)
            c.lines.push_back(entry.text);
    });
    try {
        Load(c);
        CheckNames<ModuleIds>(c);
        CheckNames<UnitIds>(c);
        CheckNames<ParamIds>(c);
        CheckNames<LocationIds>(c);
        CheckNames<ItemIds>(c);
        CheckNames<JobIds>(c);
    } catch (const std::exception& failure) {
        c.Report("{0}", failure.what());
    }
    if (!c.lines.empty())
        return c.lines; // the rest needs content that loads

    CheckParams(c);
    for (const auto& location : c.locations->All()) {
        CheckLocation(c, *location->id);
        CheckScene(c, *location->id);
    }
    CheckQuests(c);
    CheckResearch(c);
    CheckBonuses(c);
    CheckMoney(c);
    CheckLooks(c);
    return c.lines;
}

} // namespace Game::Data
