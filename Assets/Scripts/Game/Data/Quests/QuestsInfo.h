// The quests of all locations: the table Tables/quests.tsv, and the chests that daily quests fill.
#pragma once

#include "Game/Data/Chests/ChestInfo.h"
#include "Game/Data/Quests/QuestInfoFactory.h"
#include "packages/helpers/Tables/RemoteData.h"

namespace Game::Data {

enum class QuestType { Main = 0, Daily = 1 };

// What daily quests of one kind look like.
struct QuestCommonInfo {
    std::shared_ptr<IEntityInfo> entity;
    std::shared_ptr<IQuestGoalInfo> goal; // its value doesn't matter
    std::string icon;

    static void Describe(Engine::Description<QuestCommonInfo>& d);
};

class QuestInfo {
public:
    QuestInfo(QuestType type, Data::LocationId* location, std::shared_ptr<IEntityInfo> entity,
              std::shared_ptr<IQuestGoalInfo> goal, std::shared_ptr<Core::IRewardInfo> reward)
        : type(type), location(location), entity(std::move(entity)), goal(std::move(goal)), reward(std::move(reward)) {}

    QuestType Type() const { return type; }
    Data::LocationId* LocationId() const { return location; }
    const std::shared_ptr<IEntityInfo>& EntityInfo() const { return entity; }
    const std::shared_ptr<IQuestGoalInfo>& GoalInfo() const { return goal; }
    const std::shared_ptr<Core::IRewardInfo>& RewardInfo() const { return reward; }
    // The most specific key that has a translation: "quest_bed_level@CountGreaterOrEqual2" before "quest_bed". Without
    // any translation the last one.
    const std::string& LocalizationId() const;
    // None for main quests.
    const QuestCommonInfo* Common() const { return common; }
    void SetCommon(const QuestCommonInfo* info) { common = info; }
    // Empty without a common info.
    std::string Icon() const { return common ? common->icon : ""; }

private:
    QuestType type;
    Data::LocationId* location;
    std::shared_ptr<IEntityInfo> entity;
    std::shared_ptr<IQuestGoalInfo> goal;
    std::shared_ptr<Core::IRewardInfo> reward;
    const QuestCommonInfo* common = nullptr;
    mutable std::string localizationId;
};

// A chest that opens at so many points of the day.
class QuestChestInfo final : public BaseChestInfo {
public:
    double dailyPoints = 0;

    static void Describe(Engine::Description<QuestChestInfo>& d);
};

class QuestsInfo final : public Korvane::Helpers::RemoteData {
public:
    ParamId* DailyPointsParamId() const { return dailyPointsId; }
    const std::vector<std::shared_ptr<QuestChestInfo>>& Chests() const { return chests; }
    // In the order of the table.
    const std::vector<std::shared_ptr<QuestInfo>>& Quests() const { return quests; }
    // Those of a location. One without quests of its own works through those of all.
    std::vector<std::shared_ptr<QuestInfo>> Get(const LocationId& location, QuestType type) const;
    // None when the daily quests have no such chest.
    std::shared_ptr<QuestChestInfo> TryGet(const ChestId* chest) const;

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<QuestsInfo>& d);

protected:
    void OnData(Korvane::Helpers::TableReader& table) override;

private:
    const QuestCommonInfo* FindCommon(const QuestInfo& quest) const;

    ParamId* dailyPointsId = nullptr;
    std::vector<std::shared_ptr<QuestChestInfo>> chests;
    std::vector<QuestCommonInfo> commonInfo;
    std::vector<std::shared_ptr<QuestInfo>> quests;
};

} // namespace Game::Data
