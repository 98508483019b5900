// The clock and the day of each location: the table Tables/schedule.tsv.
#pragma once

#include "Game/Data/Messages/GameMessage.h"
#include "Game/Data/Schedule/JobInfo.h"
#include "packages/helpers/Tables/RemoteData.h"

namespace Game::Data {

class ScheduleInfo final : public Korvane::Helpers::RemoteData {
public:
    using Row = std::shared_ptr<JobInfo>;

    float timeSpeed = 60; // seconds of the game in each real one
    // The toasts of each hour's income.
    std::shared_ptr<IncomeMessage> positiveIncomeMessage = std::make_shared<IncomeMessage>();
    std::shared_ptr<IncomeMessage> negativeIncomeMessage = std::make_shared<IncomeMessage>();

    // Where a new location's clock starts.
    Engine::DateTime InitialTime() const;
    // The location's jobs in the order of the table; none without any. A new table changes the jobs that are there,
    // so that whoever holds them follows it.
    std::vector<Row> Get(const LocationId* location) const;

    void Check(Engine::Complaints& complaints) const override;
    static void Describe(Engine::Description<ScheduleInfo>& d);

protected:
    void OnData(Korvane::Helpers::TableReader& table) override;

private:
    int initialDayTime = 0; // seconds after midnight
    std::vector<JobCommonInfo> jobs;
    std::vector<Row> schedules;
};

} // namespace Game::Data
