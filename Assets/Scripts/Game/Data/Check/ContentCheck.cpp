#include "Game/Data/Check/ContentCheck.h"

#include "Core/Trade/MoneyKinds.h"
#include "Game/Data/Bonuses/Bonus.h"
#include "Game/Data/Check/Rules.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/Data/Ids/UnitsGroup.h"
#include "Game/Data/Research/ResearchIds.h"
#include "engine/runtime/Content.h"

#include <set>

namespace Game::Data {

// Saved keys divide a name from its number at the first "_", and names are looked up by letters and digits alone.
template <class TIds>
static void CheckNames(Engine::Complaints& complaints) {
    std::set<std::string> names;
    for (const auto* const id : TIds::All()) {
        if (id->Name().find_first_of("_ ") != std::string::npos)
            complaints.Add("{0}: names must hold no '_' and no blank", *id);
        if (!names.insert(Core::ToLookupName(id->Name())).second)
            complaints.Add("{0}: another name has the same letters and digits", *id);
    }
    // The slots of locations are named after them, their clocks' slots end in "Time".
    if constexpr (std::is_same_v<TIds, LocationIds>)
        for (const std::string& name : names)
            if (names.contains(name + "time"))
                complaints.Add("{0}Time can't be a location beside {0}", name);
}

static void CheckTexts(Engine::Complaints& complaints) {
    const auto checkAll = [&](const auto& ids, bool isDescribed) {
        for (const auto* const id : ids) {
            CheckText(complaints, id->ToLocalizationId(), id->ToString());
            if (isDescribed)
                CheckText(complaints, id->ToLocalizationDescriptionId(), id->ToString());
        }
    };
    checkAll(LocationIds::All(), true);
    checkAll(UnitIds::All(), true);
    checkAll(UnitsGroups::All(), false);
    checkAll(ParamIds::All(), false);
    checkAll(ItemIds::All(), false);
    checkAll(JobIds::All(), false);
    checkAll(IntentIds::All(), false);
    checkAll(ChestsIds::All(), false);
    checkAll(ResearchGroups::All(), true);
    checkAll(TalentIds::All(), true);
    for (const SpecializationId* const id : SpecializationIds::All())
        if (id != SpecializationIds::None()) {
            CheckText(complaints, id->ToLocalizationId(), id->ToString());
            CheckText(complaints, id->ToLocalizationDescriptionId(), id->ToString());
        }
    for (const ModuleId* const module : ModuleIds::All()) {
        CheckText(complaints, module->ToLocalizationId(), module->ToString());
        if (module != ModuleIds::Root())
            CheckText(complaints, module->ToLocalizationDescriptionId(), module->ToString());
    }
}

static bool HoldsSoft(const Engine::Json& json) {
    if (json.IsList())
        return std::ranges::any_of(json.Items(), HoldsSoft);
    if (!json.IsObject())
        return false;
    const Engine::Json* const type = json.Find(Engine::Class::TypeKey);
    return (type && type->IsText() && type->AsText() == Engine::Class::Of<Core::MoneySoft>().Name()) ||
           std::ranges::any_of(json.Members(), [](const auto& member) { return HoldsSoft(member.value); });
}

// Crowns are a parameter of their location. The soft money that every game has is a purse that nothing here shows or
// spends: a price in it can't be paid, and a reward in it is never seen again.
static void CheckMoney(Engine::Complaints& complaints) {
    for (const char* const folder : {"Resources", "Scenes", "Templates"})
        for (const std::string& file : Engine::Content::List(folder, ".json"))
            if (HoldsSoft(Engine::Content::ReadJson(file)))
                complaints.Add("{0}: Core.MoneySoft isn't the location's money; write a Game.Data.MoneyParam of {1}",
                               file, ParamIds::MoneySoft()->Name());
}

std::vector<std::string> CheckContent() {
    Engine::Complaints complaints;
    // Whatever is logged as a warning or worse while loading is a mistake.
    const auto listener = Engine::Make<Engine::Trackable>();
    Engine::Log::OnMessage().AddListener(listener.get(), [&complaints](const Engine::LogEntry& entry) {
        if (entry.level > Engine::LogLevel::Info)
            complaints.Add("{0}", entry.text);
    });
    try {
        const auto infos = Engine::Assets::All<Engine::Asset>("Infos");
        CheckNames<ModuleIds>(complaints);
        CheckNames<UnitIds>(complaints);
        CheckNames<ParamIds>(complaints);
        CheckNames<LocationIds>(complaints);
        CheckNames<ItemIds>(complaints);
        CheckNames<JobIds>(complaints);
        if (!complaints.Lines().empty())
            return complaints.Lines(); // the rest needs content that loads
        for (const auto& info : infos)
            info->Check(complaints);
        for (const Bonus* const bonus : Bonuses::All())
            bonus->Check(complaints);
        CheckTexts(complaints);
        CheckMoney(complaints);
    } catch (const std::exception& failure) {
        complaints.Add("{0}", failure.what());
    }
    return complaints.Lines();
}

} // namespace Game::Data
