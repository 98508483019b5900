/*
 * Looks for quests and chests that were read without trouble but don't fit together, and files
 * complaints about them. Check goes over the quests once, having CheckQuest judge each alone while
 * it sums up the points that daily quests give in each location. It then walks the chests in order
 * and compares those sums with what the last chest takes.
 */
#include "Game/Data/Quests/QuestsInfo.h"

#include "Core/Rewards/MoneyReward.h"
#include "Game/Data/Check/Rules.h"
#include "Game/Data/Modules/ModulesInfo.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Quests/EntityInfos.h"
#include "Game/Data/Quests/ParamGoalInfo.h"

#include <map>

namespace Game::Data {

// How many modules with that many levels the quest can ever find.
static size_t CountModules(const QuestInfo& quest, const ModuleEntityInfo& entity, double level) {
    // A module's number of grades serves as its highest level: for level 3 a row with 3 or 5
    // grades counts, one with 2 doesn't. A location without an entry gives 0.
    size_t count = 0;
    if (const auto* const kinds = Info<ModulesInfo>().TryGet(quest.LocationId()))
        for (const auto& [kind, rows] : *kinds)
            if (entity.Match(kind))
                count += size_t(
                    std::ranges::count_if(rows, [&](const auto& row) { return double(row->grades.size()) >= level; }));
    return count;
}

static void CheckQuest(const QuestInfo& quest, const std::string& place, Engine::Complaints& complaints) {
    using Type = ParamGoalInfo::AggregatorType;
    CheckText(complaints, quest.LocalizationId(), place);
    const auto* const goal = dynamic_cast<const ParamGoalInfo*>(quest.GoalInfo().get());
    if (quest.Common())
        CheckIcon(complaints, quest.Icon(), place);
    else if (quest.Type() == QuestType::Daily)
        complaints.Add("{0}: no commonInfo of QuestsInfo gives it an icon", place);
    if (dynamic_cast<const TalentsEntityInfo*>(quest.EntityInfo().get()) && !quest.EntityInfo()->IsRelative())
        complaints.Add("{0}: talents are counted from when the quest began, so it must be relative", place);
    const auto* const modules = dynamic_cast<const ModuleEntityInfo*>(quest.EntityInfo().get());
    // The rest concerns being led to a module, so it applies only to quests that count modules,
    // have a parameter goal and aren't daily.
    if (!modules || !goal || quest.Type() == QuestType::Daily)
        return;
    if (goal->Type() != Type::CountGreaterOrEqual && goal->Type() != Type::Max)
        complaints.Add("{0}: a tap on it would show nothing; only Max and CountGreaterOrEqual lead to a module", place);
    // The aggregator's number is the level, and the goal's value is how many modules must reach
    // it. A goal of 5 modules at level 3 is complained about when just 4 can go that high.
    if (goal->Type() == Type::CountGreaterOrEqual &&
        double(CountModules(quest, *modules, goal->AggregatorNumber())) < goal->Value())
        complaints.Add("{0}: the location has too few such modules, so no quest would follow it", place);
}

// Adds up the parts of the reward that pay in the daily points parameter; other money and other
// kinds of reward add nothing.
static double PointsOf(const QuestsInfo& quests, const QuestInfo& quest) {
    double points = 0;
    for (const auto& part : Core::Enumerate(quest.RewardInfo()))
        if (const auto* const reward = dynamic_cast<const Core::MoneyRewardInfo*>(part.get()))
            if (const auto* const money = dynamic_cast<const MoneyParam*>(reward->Money().get());
                money && money->id == quests.DailyPointsParamId())
                points += money->Amount();
    return points;
}

void QuestsInfo::Check(Engine::Complaints& complaints) const {
    std::map<const LocationId*, int> counts;
    std::map<const LocationId*, double> points;
    for (const auto& quest : quests) {
        const LocationId* const location = quest->LocationId();
        // The number in the message is counted from 1 within the location, over quests of all
        // types.
        CheckQuest(*quest, Engine::Format("{0}, quest {1}", *location, ++counts[location]), complaints);
        // A location gets its entry with its first daily quest, so those without daily quests
        // aren't held against the chests below.
        if (quest->Type() == QuestType::Daily)
            points[location] += PointsOf(*this, *quest);
    }
    // Starting at 0 makes the first chest need more than 0 points.
    double last = 0;
    for (const auto& chest : chests) {
        if (chest->dailyPoints <= last)
            complaints.Add("{0} must take more points than the chest before it", *chest->id);
        // Moves on even after a complaint, so each chest is compared with its direct neighbour.
        // Chests of 20, 50 and 40 bring one complaint and leave 40 for the loop below.
        last = chest->dailyPoints;
    }
    for (const auto& [location, reached] : points)
        if (reached < last)
            complaints.Add("{0}: its daily quests give {1} points, but the last chest takes {2}", *location, reached,
                           last);
}

} // namespace Game::Data
