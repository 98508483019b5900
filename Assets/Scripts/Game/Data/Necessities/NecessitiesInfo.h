// What units need, how fast it runs out, and what happens then: the table Tables/necessities.tsv.
#pragma once

#include "Game/Data/Ids/UnitsGroup.h"
#include "engine/runtime/DateTime.h"
#include "packages/helpers/Ranges/Ranges.h"
#include "packages/helpers/Tables/RemoteData.h"

namespace Game::Data {

struct NecessityInfo {
    LocationId* location = nullptr;
    ParamId* param = nullptr;
    float generation = 0; // change of the value in each generation period
    float thresholdCritical = 0;
    float thresholdFatal = 0;
};

class NecessitiesInfo final : public Korvane::Helpers::RemoteData {
public:
    using Row = std::shared_ptr<NecessityInfo>;

    std::vector<UnitsGroup*> processingGroups; // whose units have needs
    UnitsGroup* guardGroup = nullptr;
    Korvane::Helpers::FloatRange range; // of every need
    float criticalRate = 0;             // a group whose average falls below that part of the range may start a brawl
    IntentId* criticalIntent = nullptr;
    IntentId* fatalIntent = nullptr;
    JobId* fatalRemovalJob = nullptr; // when those who collapsed are taken to the doctor
    int generationPeriod = 3600;      // seconds of the game

    float CriticalValue() const { return range.LerpUnclamped(criticalRate); }
    Engine::TimeSpan GenerationPeriod() const { return Engine::TimeSpan(0, 0, generationPeriod); }

    bool IsNecessity(const LocationId* location, const ParamId* param) const { return bool(TryGet(location, param)); }
    // None when the table doesn't name it there.
    Row TryGet(const LocationId* location, const ParamId* param) const;
    // What the location's units need: its first rows, up to those of another location.
    std::vector<Row> GetNecessities(const LocationId* location) const;

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<NecessitiesInfo>& d);

protected:
    void OnData(Korvane::Helpers::TableReader& table) override;

private:
    std::vector<Row> necessities;
};

} // namespace Game::Data
