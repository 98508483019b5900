#include "Game/UI/Units/UnitDoctorUI.h"

#include "Game/Controller/Necessities/NecessitiesController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/UI/Schedule/SlideTimerUI.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Units/FatalUnitsRemovalView.h"
#include "Game/View/Units/UnitView.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void UnitDoctorUI::OnStart() {
    doctor = location->Object().GetInChildren<View::FatalUnitsRemovalView>();
    schedule->CurrentTime().Watch(this, &UnitDoctorUI::Write);
}

void UnitDoctorUI::Write() {
    const bool isWaiting = doctor && unitView && necessities->IsFatalUnit(unitView->Unit());
    Korvane::Helpers::Show(doctorUI, isWaiting);
    Korvane::Helpers::Show(helpUI, !isWaiting);
    if (isWaiting)
        timeLabel->SetArgument(0, SlideTimerUI::ToText(doctor->NextArriveTime() - schedule->CurrentTime().Value()));
}

void UnitDoctorUI::Describe(Engine::Description<UnitDoctorUI>& d) {
    d.Bases<Component>();
    d.Authored<&UnitDoctorUI::doctorUI, &UnitDoctorUI::helpUI, &UnitDoctorUI::timeLabel>();
    d.Injected(&UnitDoctorUI::necessities, &UnitDoctorUI::schedule, &UnitDoctorUI::location, &UnitDoctorUI::unitView);
}

} // namespace Game::UI
