#include "Game/UI/Schedule/ScheduleModal.h"

#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Data/Schedule/JobInfo.h"
#include "Game/UI/Schedule/JobUI.h"
#include "engine/runtime/Scope.h"

namespace Game::UI {

void ScheduleModal::OnStart() {
    for (const auto& info : schedule->Schedule()) {
        Engine::Scope row(container);
        row.Instance(info);
        jobUIs[info.get()] = jobPrefab.Make(*jobsPlace, &row).Get<JobUI>();
    }
    schedule->OnJobStarted.AddListener(this, &ScheduleModal::SetJobActive);
    schedule->OnJobFinished.AddListener(this, &ScheduleModal::SetJobInactive);
    for (const auto& job : schedule->ActiveJobs())
        SetJobActive(job.get());
    BeginWithActiveJobs();
}

void ScheduleModal::BeginWithActiveJobs() {
    if (schedule->ActiveJobs().empty())
        return;
    for (const auto& info : schedule->Schedule()) {
        JobUI& row = *jobUIs.at(info.get());
        if (row.State() == JobUI::VisualState::Active)
            return;
        row.Object().SetSiblingIndex(int(jobUIs.size()) - 1);
    }
}

void ScheduleModal::SetJobActive(Controller::JobController* job) {
    if (const auto row = jobUIs.find(&job->Info()); row != jobUIs.end())
        row->second->SetState(JobUI::VisualState::Active);
}

void ScheduleModal::SetJobInactive(Controller::JobController* job) {
    if (const auto row = jobUIs.find(&job->Info()); row != jobUIs.end()) {
        row->second->SetState(JobUI::VisualState::Normal);
        row->second->Object().SetSiblingIndex(int(jobUIs.size()) - 1);
    }
}

void ScheduleModal::Describe(Engine::Description<ScheduleModal>& d) {
    d.Bases<Component>();
    d.Authored<&ScheduleModal::jobPrefab, &ScheduleModal::jobsPlace>();
    d.Injected(&ScheduleModal::container, &ScheduleModal::schedule);
}

} // namespace Game::UI
