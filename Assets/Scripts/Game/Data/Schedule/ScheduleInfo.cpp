#include "Game/Data/Schedule/ScheduleInfo.h"

#include "Game/Data/Check/Rules.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Tables/LocatedRows.h"

namespace Game::Data {

using Engine::TimeSpan;

Engine::DateTime ScheduleInfo::InitialTime() const {
    return Engine::DateTime(1, 1, 1, initialDayTime / 3600 % 24, initialDayTime / 60 % 60, initialDayTime % 60);
}

std::vector<ScheduleInfo::Row> ScheduleInfo::Get(const LocationId* location) const {
    return RowsOf(schedules, location);
}

// A number alone would be days.
static std::optional<TimeSpan> ParseTimeOfDay(std::string_view text) {
    const std::optional<TimeSpan> time = TimeSpan::Parse(text);
    return time && *time >= TimeSpan() && *time <= TimeSpan(24, 0, 0) ? time : std::nullopt;
}

void ScheduleInfo::OnData(Korvane::Helpers::TableReader& table) {
    std::vector<Row> rows;
    while (table.Next()) {
        const auto row = std::make_shared<JobInfo>();
        row->location = table.Id<LocationIds>(0);
        row->job = table.Id<JobIds>(1);
        const std::optional begin = ParseTimeOfDay(table.Cell(2));
        const std::optional end = ParseTimeOfDay(table.Cell(3));
        if (!row->location)
            table.Reject(0, "Wrong location {0}", table.Cell(0));
        else if (!row->job)
            table.Reject(1, "Wrong job {0} for {1}", table.Cell(1), *row->location);
        else if (!begin)
            table.Reject(2, "Wrong time begin {0} for {1}/{2}", table.Cell(2), *row->location, *row->job);
        else if (!end)
            table.Reject(3, "Wrong time end {0} for {1}/{2}", table.Cell(3), *row->location, *row->job);
        else if (HasEnded(rows, row->location))
            table.Reject(0, "{0} has jobs further up, only those count", *row->location);
        else {
            row->timeBegin = Engine::ToInt(begin->TotalSeconds());
            row->timeEnd = Engine::ToInt(end->TotalSeconds());
            const auto common = std::ranges::find(jobs, row->job, &JobCommonInfo::job);
            row->common = common == jobs.end() ? nullptr : &*common;
            rows.push_back(row);
        }
    }
    ReplaceRows(schedules, std::move(rows), &JobInfo::job);
}

void ScheduleInfo::Check(Engine::Complaints& complaints) const {
    for (const auto& location : Info<LocationsInfo>().All()) {
        const std::vector<Row> day = Get(location->id);
        if (day.empty())
            complaints.Add("{0} has no jobs", *location->id);
        for (const Row& job : day)
            CheckIcon(complaints, job->Icon(), job->job->ToString());
    }
    CheckText(complaints, positiveIncomeMessage->messageId, Name());
    CheckText(complaints, negativeIncomeMessage->messageId, Name());
}

void ScheduleInfo::Describe(Engine::Description<ScheduleInfo>& d) {
    d.Bases<RemoteData>();
    d.Authored<&ScheduleInfo::initialDayTime, &ScheduleInfo::timeSpeed, &ScheduleInfo::positiveIncomeMessage,
               &ScheduleInfo::negativeIncomeMessage, &ScheduleInfo::jobs>();
}

} // namespace Game::Data
