#include "Game/UI/Schedule/ScheduleIndicator.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Data/Schedule/JobInfo.h"
#include "Game/UI/Schedule/ScheduleModal.h"
#include "engine/canvas/Fill.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

void ScheduleIndicator::OnStart() {
    if (button)
        button->OnClick.AddListener(this, &ScheduleIndicator::ShowModal);
    schedule->CurrentTime().Watch(this, &ScheduleIndicator::UpdateTime);
    schedule->OnJobStarted.AddListener(this, &ScheduleIndicator::UpdateJob);
    schedule->OnJobFinished.AddListener(this, &ScheduleIndicator::EndJob);
    for (const auto& job : schedule->ActiveJobs())
        UpdateJob(job.get());
}

void ScheduleIndicator::UpdateTime(Engine::DateTime time) {
    Say(timeLabel, time.ToString("HH\\:mm"));
}

void ScheduleIndicator::UpdateJob(Controller::JobController* job) {
    const Data::JobInfo& info = job->Info();
    if (std::ranges::count(hiddenJobs, info.job))
        return;
    Show(info.Icon(), info.job->ToLocalizationId());
    if (shown)
        shown->Progress().OnChanged.RemoveListeners(this);
    shown = job;
    if (jobProgressBar)
        job->Progress().Watch(this, [this](float progress) { jobProgressBar->SetAmount(progress); });
}

void ScheduleIndicator::EndJob(Controller::JobController* job) {
    if (shown != job)
        return;
    shown = nullptr;
    Show(freeIcon, freeTitle);
    if (jobProgressBar)
        jobProgressBar->SetAmount(0);
}

void ScheduleIndicator::Show(const std::string& icon, const std::string& title) {
    if (jobIcon)
        jobIcon->SetName(icon);
    if (jobTitleLabel)
        jobTitleLabel->SetID(title);
}

void ScheduleIndicator::ShowModal() {
    modals->Show<ScheduleModal>();
}

void ScheduleIndicator::Describe(Engine::Description<ScheduleIndicator>& d) {
    d.Bases<Component>();
    d.Authored<&ScheduleIndicator::jobIcon, &ScheduleIndicator::jobTitleLabel, &ScheduleIndicator::jobProgressBar,
               &ScheduleIndicator::timeLabel, &ScheduleIndicator::button, &ScheduleIndicator::hiddenJobs,
               &ScheduleIndicator::freeIcon, &ScheduleIndicator::freeTitle>();
    d.Injected(&ScheduleIndicator::modals, &ScheduleIndicator::schedule);
}

} // namespace Game::UI
