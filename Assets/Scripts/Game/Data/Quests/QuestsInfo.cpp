/*
 * Builds the list of quests from a table and answers questions about it. OnData has
 * QuestInfoFactory make the entity, goal and reward of each row, rejects rows where one is
 * missing, and complains where a part was made but some of its words had no effect. Daily quests
 * are also tied to an entry of commonInfo, so that list must be in place before the table is read.
 * Translation keys are worked out later, when first asked for.
 */
#include "Game/Data/Quests/QuestsInfo.h"

#include "Core/Extensions/To.h"
#include "Core/Rewards/ComplexReward.h"
#include "Game/Data/Quests/EntityInfos.h"
#include "Game/Data/Quests/ParamGoalInfo.h"
#include "packages/localization/Localizator.h"

namespace Game::Data {

using Korvane::Helpers::TableReader;

// Tries all the goal's suffixes on one entity suffix before going on to the next, so
// "ads_interstitial" is exhausted before "ads". The member is written while trying and then serves
// as a cache: the first answer stays with the quest, and if nothing has a translation, that is the
// last key tried.
const std::string& QuestInfo::LocalizationId() const {
    if (!localizationId.empty())
        return localizationId;
    for (const std::string& counted : entity->EnumerateLocalizationSuffixes())
        for (const std::string& asked : goal->EnumerateLocalizationSuffixes()) {
            localizationId = "quest_" + counted + (Engine::IsBlank(asked) ? "" : "_" + asked);
            if (Korvane::Localization::Localizator::IsLocalizable(localizationId))
                return localizationId;
        }
    return localizationId;
}

std::vector<std::shared_ptr<QuestInfo>> QuestsInfo::Get(const LocationId& location, QuestType type) const {
    const auto isOwn = [&](const auto& quest) { return quest->LocationId() == &location; };
    // Quests of any type count here. A location that has some gets only its own of the asked type,
    // perhaps none; one without any gets those of all the locations.
    const bool hasOwn = std::ranges::any_of(quests, isOwn);
    std::vector<std::shared_ptr<QuestInfo>> found = quests;
    std::erase_if(found, [&](const auto& quest) { return quest->Type() != type || (hasOwn && !isOwn(quest)); });
    return found;
}

std::shared_ptr<QuestChestInfo> QuestsInfo::TryGet(const ChestId* chest) const {
    const auto found = std::ranges::find_if(chests, [&](const auto& each) { return each->id == chest; });
    return found == chests.end() ? nullptr : *found;
}

static std::optional<QuestType> ParseType(std::string_view text) {
    if (const auto type = Engine::ParseEnum<QuestType>(text))
        return type;
    const auto number = Engine::ParseNumber<int>(text);
    // An empty optional equals neither 0 nor 1, so the number is read only when there is one. Any
    // other number, such as 2, is no type.
    return number == 0 || number == 1 ? std::optional(QuestType(*number)) : std::nullopt;
}

// Words that mean nothing are left out when the parts of a quest are made, and change what it asks for.
static bool IsUnderstood(const IEntityInfo& entity, const QuestArgs& args) {
    static constexpr std::string_view filters[] = {"Submodule", "NotSubmodule", "NotSpecialization"};
    const size_t count = QuestInfoFactory::Positional(args).size();
    // Words that named no module have ended up in Filters, so those are held against the known
    // filters, letter case included.
    if (const auto* const module = dynamic_cast<const ModuleEntityInfo*>(&entity))
        return std::ranges::all_of(module->Filters(),
                                   [](const std::string& filter) { return std::ranges::count(filters, filter) > 0; });
    // Unknown names were dropped when the ids were gathered, so "A;B" with only A known leaves 1
    // id for 2 words.
    if (const auto* const research = dynamic_cast<const ModuleEntityResearchInfo*>(&entity))
        return research->ModuleIds().size() == count;
    if (const auto* const units = dynamic_cast<const UnitsEntityInfo*>(&entity))
        return units->UnitsGroups().size() == count;
    return true;
}

static bool IsUnderstood(const IQuestGoalInfo& goal, const QuestArgs& args) {
    const auto* const ofParam = dynamic_cast<const ParamGoalInfo*>(&goal);
    // The first word may be empty but otherwise must name a parameter. A second must be an
    // aggregator, and the one named argument accepted is CountGreaterOrEqual with a readable
    // number.
    return !ofParam || std::ranges::all_of(args, [&](const auto& arg) {
        const auto& [name, value] = arg;
        if (name == "0")
            return value.empty() || ofParam->ParamId();
        return name == "1" ? Core::To::Enum<ParamGoalInfo::AggregatorType>(value).has_value()
                           : name == "CountGreaterOrEqual" && Core::To::Double(value);
    });
}

static bool IsUnderstood(const Core::IRewardInfo& reward, const QuestArgs& args) {
    const auto* const complex = dynamic_cast<const Core::ComplexRewardInfo*>(&reward);
    // Parts that can't be made are skipped when the reward is put together: "Hard=5;Foo=1" gives 1
    // part for 2 arguments if nothing is called Foo.
    return !complex || complex->RewardInfos().size() == args.Count();
}

void QuestsInfo::OnData(TableReader& table) {
    table.SetTitleRows(2);
    // Filled aside and moved into quests at the end, so the former list stays whole while rows are
    // read.
    std::vector<std::shared_ptr<QuestInfo>> rows;
    while (table.Next()) {
        const auto cell = [&](size_t column) { return table.Cell(column); };
        LocationId* const location = table.Id<LocationIds>(0);
        const std::optional<QuestType> type = ParseType(cell(1));
        // The result isn't used: the entity gets the cell's text and takes an unreadable flag as
        // false.
        table.Read(2, Core::To::Bool, "true or false");
        const auto entity = QuestInfoFactory::TryCreateEntity(cell(2), cell(3), cell(4));
        const auto goal = QuestInfoFactory::TryCreateGoal(cell(5), cell(6));
        const auto reward = QuestInfoFactory::TryCreateReward(cell(7), cell(8));
        // A row gets one rejection, for the first thing missing from the left, and isn't added.
        if (!location)
            table.Reject(0, "Unknown location: {0}", cell(0));
        else if (!type)
            table.Reject(1, "Unknown quest type: {0}", cell(1));
        else if (!entity)
            table.Reject(3, "Unknown quest entity: {0}/{1}+{2}", cell(0), cell(3), cell(4));
        else if (!goal)
            table.Reject(6, "Unknown quest goal: {0}/{1}+{2}/{3}+{4}", cell(0), cell(3), cell(4), cell(5), cell(6));
        else if (!reward)
            table.Reject(7, "Unknown quest reward: {0}/{1}+{2}/{3}+{4}", cell(0), cell(3), cell(4), cell(7), cell(8));
        else {
            // Parses the cell anew, without the isRelative and value that the factory adds; the
            // goal's check would refuse value. A complaint doesn't keep the row out of the list.
            const auto check = [&](const auto& part, size_t column) {
                if (!IsUnderstood(part, QuestInfoFactory::ParseArgs(cell(column))))
                    table.Complain(column, "Not all of '{0}' means something", cell(column));
            };
            check(*entity, 4);
            check(*goal, 5);
            check(*reward, 8);
            rows.push_back(std::make_shared<QuestInfo>(*type, location, entity, goal, reward));
            if (type == QuestType::Daily)
                rows.back()->SetCommon(FindCommon(*rows.back()));
        }
    }
    quests = std::move(rows);
}

// Finds the first entry with the same class of entity and the same parameter, aggregator and
// number. The target isn't compared, so goals of 2 and of 5 modules at level 3 share an entry. A
// goal that is no ParamGoalInfo finds nothing.
const QuestCommonInfo* QuestsInfo::FindCommon(const QuestInfo& quest) const {
    const auto* const goal = dynamic_cast<const ParamGoalInfo*>(quest.GoalInfo().get());
    const auto found = std::ranges::find_if(commonInfo, [&](const QuestCommonInfo& info) {
        const auto* const other = dynamic_cast<const ParamGoalInfo*>(info.goal.get());
        // Through references typeid sees the class of the object itself; on the pointers it would
        // see just their declared type.
        const IEntityInfo &left = *info.entity, &right = *quest.EntityInfo();
        return typeid(left) == typeid(right) && goal && other && other->ParamId() == goal->ParamId() &&
               other->Type() == goal->Type() && other->AggregatorNumber() == goal->AggregatorNumber();
    });
    // Leads into commonInfo itself, so that list mustn't be rebuilt while quests hold the pointer.
    return found == commonInfo.end() ? nullptr : &*found;
}

void QuestCommonInfo::Describe(Engine::Description<QuestCommonInfo>& d) {
    d.Authored<&QuestCommonInfo::entity, &QuestCommonInfo::goal, &QuestCommonInfo::icon>();
}

void QuestChestInfo::Describe(Engine::Description<QuestChestInfo>& d) {
    d.Bases<BaseChestInfo>();
    d.Authored<&QuestChestInfo::dailyPoints>();
}

void QuestsInfo::Describe(Engine::Description<QuestsInfo>& d) {
    d.Bases<RemoteData>();
    // quests isn't authored, since OnData fills it from the table.
    d.Authored<&QuestsInfo::dailyPointsId, &QuestsInfo::chests, &QuestsInfo::commonInfo>();
}

} // namespace Game::Data
