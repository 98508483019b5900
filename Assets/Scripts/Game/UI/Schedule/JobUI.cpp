/*
 * Fills a row of the timetable once from its injected job, and paints it in one of two authored
 * styles. The state is first set in OnCreate, before OnStart has written the texts, so SetState
 * works without the job.
 */
#include "Game/UI/Schedule/JobUI.h"

#include "Game/Data/Schedule/JobInfo.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"
#include "packages/helpers/Utils/Const.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using Engine::Format;

void JobUI::OnStart() {
    const Data::JobInfo& info = *jobInfo;
    // The backslash makes the underscore literal: a job "Cook" from 8:30 to 17:00 is named
    // "Cook[08_30-17_00]".
    Object().name = Format("{0}[{1:hh\\_mm}-{2:hh\\_mm}]", info.job->Name(), info.TimeBegin(), info.TimeEnd());
    if (icon)
        icon->SetName(info.Icon());
    Say(title, info.job->ToLocalizationId());
    Say(description, info.job->ToLocalizationDescriptionId());
    Say(timeRange, Format("{0:hh\\:mm}\n-\n{1:hh\\:mm}", info.TimeBegin(), info.TimeEnd()));
}

void JobUI::SetState(VisualState newState) {
    // Painted even if the state is the same. OnCreate relies on that, as the field already begins
    // as Normal.
    state = newState;
    (state == VisualState::Active ? styleActive : styleNormal).Apply(*this);
}

void JobUI::Style::Apply(JobUI& row) const {
    const auto paint = [](const Engine::Ref<Engine::Graphic>& graphic, const Engine::Color& color) {
        // A skipped colour doesn't bring back an earlier one, so what one style paints is undone
        // only if the other has a visible colour for it too.
        if (graphic && color.a > Korvane::Helpers::Const::Tiny)
            graphic->SetColor(color);
    };
    paint(row.face, faceColor);
    paint(row.shadow, shadowColor);
}

void JobUI::Style::Describe(Engine::Description<Style>& d) {
    d.Authored<&Style::faceColor, &Style::shadowColor>();
}

void JobUI::Describe(Engine::Description<JobUI>& d) {
    d.Bases<Component>();
    d.Authored<&JobUI::icon, &JobUI::title, &JobUI::description, &JobUI::timeRange, &JobUI::face, &JobUI::shadow,
               &JobUI::styleNormal, &JobUI::styleActive>();
    d.Injected(&JobUI::jobInfo);
}

} // namespace Game::UI
