/*
 * Turns the parsed arguments of a quest's description into entity objects, and those into parts of
 * translation keys. A Create that can't make sense of its arguments gives null; otherwise it gets
 * its object from Make, which has the isRelative flag read, and fills in the rest. Names of
 * modules and unit groups become id pointers through IdsOf. The suffixes run from the narrowest to
 * the plain name of the kind, because QuestInfo::LocalizationId takes the first key that has a
 * translation.
 */
#include "Game/Data/Quests/EntityInfos.h"

#include "Core/Extensions/To.h"
#include "engine/runtime/Enum.h"

namespace Game::Data {

using QuestInfoFactory::Positional;

// A missing or unreadable flag counts as false, so the entity is still made.
void EntityInfo::ReadRelative(const QuestArgs& args) {
    const std::string* const text = args.Find("isRelative");
    isRelative = text && Core::To::Bool(*text).value_or(false);
}

// Those of the values that name an entry; the others go to the rest.
template <class TIds>
static auto IdsOf(const std::vector<std::string>& values, std::vector<std::string>* rest = nullptr) {
    // The element type is taken from what TryGet returns, so one template serves modules and unit
    // groups alike.
    std::vector<std::remove_reference_t<decltype(*TIds::TryGet(""))>*> ids;
    for (const std::string& value : values)
        if (auto* const id = TIds::TryGet(value))
            ids.push_back(id);
        else if (rest && !value.empty())
            rest->push_back(value);
    return ids;
}

// The general key goes last, so there is at least one key even without ids; ModuleEntityInfo
// relies on that when it inserts before the end.
static std::vector<std::string> KeysOf(const auto& ids, std::string last) {
    std::vector<std::string> keys;
    for (const auto* const id : ids)
        keys.push_back(id->ToLocalizationId());
    keys.push_back(std::move(last));
    return keys;
}

std::shared_ptr<AdsEntityInfo> AdsEntityInfo::Create(const QuestArgs& args) {
    const std::string* const name = args.Find("0");
    if (!name)
        return nullptr;
    std::optional<Core::AdsType> type = Engine::ParseEnum<Core::AdsType>(*name);
    // A number wins over the name, but only if the enum has a name for it. Any other number would
    // become a type that the suffixes below can't spell.
    if (const auto number = Engine::ParseNumber<int>(*name);
        number && !Engine::EnumName(Core::AdsType(*number)).empty())
        type = Core::AdsType(*number);
    if (!type)
        return nullptr;
    const auto info = Make<AdsEntityInfo>(args);
    info->type = *type;
    return info;
}
std::vector<std::string> AdsEntityInfo::EnumerateLocalizationSuffixes() const {
    // Interstitial gives "ads_interstitial", then "ads".
    return {"ads_" + Engine::ToLower(Engine::EnumName(type)), "ads"};
}

std::shared_ptr<CurrencyEntityInfo> CurrencyEntityInfo::Create(const QuestArgs& args) {
    const std::string* const name = args.Find("0");
    // Letter case counts here: "Soft" passes, "soft" gives null.
    if (!name || !std::ranges::count(AvailableCurrencies, *name))
        return nullptr;
    const auto info = Make<CurrencyEntityInfo>(args);
    info->currency = *name;
    return info;
}
std::vector<std::string> CurrencyEntityInfo::EnumerateLocalizationSuffixes() const {
    return {"currency_" + Engine::ToLower(currency), "currency"};
}

std::shared_ptr<LoginEntityInfo> LoginEntityInfo::Create(const QuestArgs& args) {
    return Make<LoginEntityInfo>(args);
}

// An empty text means all modules.
std::shared_ptr<ModuleEntityInfo> ModuleEntityInfo::Create(const QuestArgs& args) {
    // Even an empty text parses to one empty value, so this list is empty only when all the
    // arguments have names, as in "x=1". Then there is no entity.
    const std::vector<std::string> values = Positional(args);
    const auto info = Make<ModuleEntityInfo>(args);
    // Words that name no module land in filters during this call, except empty ones.
    info->modules = IdsOf<Data::ModuleIds>(values, &info->filters);
    return values.empty() ? nullptr : info;
}
bool ModuleEntityInfo::Match(const ModuleId* module) const {
    // Filters aren't looked at, so an entity that has nothing but filters matches every kind here.
    return modules.empty() || std::ranges::count(modules, module) > 0;
}
std::vector<std::string> ModuleEntityInfo::EnumerateLocalizationSuffixes() const {
    std::vector<std::string> suffixes = KeysOf(modules, "module");
    // Filters go in after the ids and before "module", in their own order. The end is asked for
    // anew each time because an insertion invalidates iterators.
    for (const std::string& filter : filters)
        suffixes.insert(suffixes.end() - 1, Engine::ToLower(filter));
    return suffixes;
}

std::shared_ptr<ModuleEntityResearchInfo> ModuleEntityResearchInfo::Create(const QuestArgs& args) {
    const auto info = Make<ModuleEntityResearchInfo>(args);
    // Unknown names are dropped silently, and null comes back only when none is known. QuestsInfo
    // notices dropped ones by comparing counts.
    info->modules = IdsOf<Data::ModuleIds>(Positional(args));
    return info->modules.empty() ? nullptr : info;
}
std::vector<std::string> ModuleEntityResearchInfo::EnumerateLocalizationSuffixes() const {
    return KeysOf(modules, "module_research");
}

std::shared_ptr<TalentsEntityInfo> TalentsEntityInfo::Create(const QuestArgs& args) {
    return Make<TalentsEntityInfo>(args);
}

std::shared_ptr<UnitsEntityInfo> UnitsEntityInfo::Create(const QuestArgs& args) {
    const auto info = Make<UnitsEntityInfo>(args);
    // Unlike with researches, finding no known group is no failure: the entity is made with an
    // empty list.
    info->unitsGroups = IdsOf<Data::UnitsGroups>(Positional(args));
    return info;
}
std::vector<std::string> UnitsEntityInfo::EnumerateLocalizationSuffixes() const {
    return KeysOf(unitsGroups, "units");
}

void EntityInfo::Describe(Engine::Description<EntityInfo>& d) {
    d.Bases<IEntityInfo>();
    d.Authored<&EntityInfo::isRelative>();
}
void AdsEntityInfo::Describe(Engine::Description<AdsEntityInfo>& d) {
    d.Bases<EntityInfo>();
    d.Authored<&AdsEntityInfo::type>();
}
void CurrencyEntityInfo::Describe(Engine::Description<CurrencyEntityInfo>& d) {
    d.Bases<EntityInfo>();
    d.Authored<&CurrencyEntityInfo::currency>();
}
void LoginEntityInfo::Describe(Engine::Description<LoginEntityInfo>& d) {
    d.Bases<EntityInfo>();
}
void ModuleEntityInfo::Describe(Engine::Description<ModuleEntityInfo>& d) {
    d.Bases<EntityInfo>();
    d.Authored<&ModuleEntityInfo::modules, &ModuleEntityInfo::filters>();
}
void ModuleEntityResearchInfo::Describe(Engine::Description<ModuleEntityResearchInfo>& d) {
    d.Bases<EntityInfo>();
    d.Authored<&ModuleEntityResearchInfo::modules>();
}
void TalentsEntityInfo::Describe(Engine::Description<TalentsEntityInfo>& d) {
    d.Bases<EntityInfo>();
}
void UnitsEntityInfo::Describe(Engine::Description<UnitsEntityInfo>& d) {
    d.Bases<EntityInfo>();
    d.Authored<&UnitsEntityInfo::unitsGroups>();
}

} // namespace Game::Data
