#include "Game/UI/Units/RecoveryOverlay.h"

#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Schedule/JobInfo.h"
#include "Game/Data/Units/CareInfos.h"
#include "Game/UI/Units/NecessityUI.h"
#include "Game/UI/Units/UnitOverlay.h"
#include "Game/UI/Units/UnitOverlayElement.h"
#include "Game/View/Units/UnitView.h"

namespace Game::UI {

void RecoveryOverlay::OnStart() {
    Controller::IParam* const recovery = unitView->Unit().TryGetParam(recoveryInfo->recoveryParam);
    if (!recovery) {
        Destroy();
        return;
    }
    auto& bar = *necessityUI.Make(Object()).Get<NecessityUI>();
    bar.Init(*recovery->Info(), *recovery);
    bar.SetScaleRange(0, float(unitView->RecoveryThreshold()));
    unrecoveredOverlay = &bar.Object().GetOrAdd<UnitOverlayElement>();
    schedule->OnJobStarted.AddListener(this, &RecoveryOverlay::StartJob);
    schedule->OnJobFinished.AddListener(this, &RecoveryOverlay::FinishJob);
    for (const auto& job : schedule->ActiveJobs())
        StartJob(job.get());
    Object().Get<UnitOverlay>()->UpdateElementsCount();
}

void RecoveryOverlay::StartJob(Controller::JobController* job) {
    if (IsExit(*job) && unitView)
        unrecoveredOverlay->IsVisible().Set(unitView->IsPersistent());
}

void RecoveryOverlay::FinishJob(Controller::JobController* job) {
    if (IsExit(*job))
        unrecoveredOverlay->IsVisible().Set(false);
}

bool RecoveryOverlay::IsExit(const Controller::JobController& job) const {
    return job.Info().job == recoveryInfo->exitJob;
}

void RecoveryOverlay::Describe(Engine::Description<RecoveryOverlay>& d) {
    d.Bases<Component>();
    d.Authored<&RecoveryOverlay::necessityUI>();
    d.Injected(&RecoveryOverlay::recoveryInfo, &RecoveryOverlay::schedule, &RecoveryOverlay::unitView);
}

} // namespace Game::UI
