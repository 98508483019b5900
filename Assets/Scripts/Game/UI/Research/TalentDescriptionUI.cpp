#include "Game/UI/Research/TalentDescriptionUI.h"

#include "Game/Data/Research/ResearchIds.h"
#include "engine/canvas/Fill.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/DateTime.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void TalentDescriptionUI::SetInfo(const std::string& iconName, const Data::TalentId& talent, const std::string& gain,
                                  const std::string& levels, float grey, float levelShare) {
    icon->SetName(iconName);
    icon->grey = grey;
    label->SetID(talent.ToLocalizationId());
    description->SetID(talent.ToLocalizationDescriptionId());
    paramLabel->SetID(gain);
    level->SetText(levels);
    levelFill->SetAmount(levelShare);
}

void TalentDescriptionUI::SetLable(const std::string& key) {
    sliderLabel->SetArgument(0, Korvane::Localization::Localizator::Get(key));
}

void TalentDescriptionUI::UpdateProgress(Engine::TimeSpan remaining, float done) {
    remainingTime->SetText(remaining.ToString("hh\\:mm\\:ss"));
    progressSlider->SetAmount(done);
}

void TalentDescriptionUI::Describe(Engine::Description<TalentDescriptionUI>& d) {
    d.Bases<Component>();
    d.Authored<&TalentDescriptionUI::icon, &TalentDescriptionUI::label, &TalentDescriptionUI::description,
               &TalentDescriptionUI::paramLabel, &TalentDescriptionUI::sliderLabel, &TalentDescriptionUI::level,
               &TalentDescriptionUI::remainingTime, &TalentDescriptionUI::progress,
               &TalentDescriptionUI::progressSlider, &TalentDescriptionUI::levelFill>();
}

void TalentTimeUI::SetInfo(const std::string& time) {
    researchTime->SetText(time);
}

void TalentTimeUI::Describe(Engine::Description<TalentTimeUI>& d) {
    d.Bases<Component>();
    d.Authored<&TalentTimeUI::researchTime>();
}

} // namespace Game::UI
