// The merge board: what lies on it at first, what the quests ask for, what things sell for, and how breath comes back.
// The table is Tables/merge.tsv: four lists side by side, each as long as it goes on.
//
// Quests are shared: who is at one keeps it when a new table arrives.
#pragma once

#include "Core/Arithmetics/DoubleRange.h"
#include "Game/Data/Ids/Ids.h"
#include "Game/Data/Merge/Mergable.h"
#include "Game/Data/Quests/QuestInfoFactory.h"
#include "engine/runtime/DateTime.h"
#include "engine/runtime/Geometry.h"
#include "packages/helpers/Tables/RemoteData.h"

namespace Game::Data {

// Asks for things of the board: "Sock_3;Mug_2".
class MergeEntityInfo final : public IEntityInfo {
public:
    static constexpr std::string_view Key = "Mergable";
    static std::shared_ptr<MergeEntityInfo> Create(const QuestArgs& args);

    const std::vector<Mergable>& Mergables() const { return mergables; }
    bool IsRelative() const override { return false; }
    std::vector<std::string> EnumerateLocalizationSuffixes() const override;

    static void Describe(Engine::Description<MergeEntityInfo>& d);

private:
    std::vector<Mergable> mergables;
};

struct MergeQuestInfo {
    std::shared_ptr<IEntityInfo> entity;
    std::shared_ptr<Core::IRewardInfo> reward;
};

struct InitialCell {
    Data::Mergable mergable;
    Engine::Vector2Int position;
    bool sticky = false;
};

class MergeInfo final : public Korvane::Helpers::RemoteData {
public:
    using Quest = std::shared_ptr<const MergeQuestInfo>;

    ParamId *mergeParamId = nullptr, *energyParamId = nullptr; // the points, and the breath
    int energyRate = 1;                                        // gained in each period
    int energyPeriod = 180;                                    // seconds of real time
    Core::DoubleRange energyRange{0, 20};
    int energyOfferPrice = 5; // gems for a full breath

    Engine::TimeSpan EnergyPeriod() const { return Engine::TimeSpan(0, 0, energyPeriod); }
    const std::vector<InitialCell>& InitialCells() const { return initialCells; }
    const std::vector<Quest>& Quests() const { return quests; }
    // What something of that level sells for.
    double GetCost(int level) const;

    static void Describe(Engine::Description<MergeInfo>& d);

protected:
    void OnData(Korvane::Helpers::TableReader& table) override;

private:
    std::vector<double> costs;
    std::vector<InitialCell> initialCells;
    std::vector<Quest> quests;
};

} // namespace Game::Data
