#include "Game/UI/Research/ResearchCard.h"

#include "Core/Extensions/ColorExtensions.h"
#include "Core/Modals/ModalsController.h"
#include "Core/Time/TimeController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/UI/Controls/Grey.h"
#include "Game/UI/Research/ResearchAreaModal.h"
#include "Game/UI/Research/ResearchBadge.h"
#include "Game/UI/Research/TalentsResearchModal.h"
#include "engine/canvas/Fill.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

void ResearchCard::Follow(const Data::ResearchGroupInfo& followed) {
    groupInfo = &followed;
    groupInfo->preview.Make(*preview);
    for (const auto& badge : badges)
        badge->AddTrackedGroup(followed.researchGroup);
}

void ResearchCard::OnStart() {
    researches = research->Info().GetGroup(location->Id(), groupInfo->researchGroup);
    icon->SetName(groupInfo->icon);
    label->SetID(groupInfo->researchGroup->ToLocalizationId());
    button->OnClick.AddListener(this, &ResearchCard::OpenGroup);
    for (const auto& each : researches)
        time->ListenTimerRemain(each->ResearchId(), {this, &ResearchCard::UpdateProgress}, false);
    research->OnResearchStart.AddListener(this, &ResearchCard::UpdateResearches);
    research->OnResearchEnd.AddListener(this, &ResearchCard::UpdateResearches);
    UpdateResearches();
}

void ResearchCard::OpenGroup() {
    if (groupInfo->researchGroup == Data::ResearchGroups::Areas())
        modals->Show<ResearchAreaModal>();
    else if (groupInfo->researchGroup == Data::ResearchGroups::Talents())
        modals->Show<TalentsResearchModal>();
}

void ResearchCard::UpdateInteract(bool isInteractable) {
    button->SetInteractable(isInteractable);
    description->SetID(isInteractable ? groupInfo->researchGroup->ToLocalizationDescriptionId() : "research_waits");
    ShowGrey(Object(), !isInteractable);
}

void ResearchCard::ShowNobody(bool isNobodyThere) {
    nobodyWarning->SetActive(isNobodyThere);
    ShowGrey(*nobodyWarning, false);
    description->Object().SetActive(!isNobodyThere);
}

void ResearchCard::UpdateResearches() {
    const auto done =
        std::ranges::count_if(researches, [this](const auto& each) { return research->IsResearched(*each); });
    count->SetText(
        Engine::Format("<color=#{0}>{1}</color>/{2}", Core::ToOpaqueHex(countColor), done, researches.size()));
    UpdateProgress();
}

void ResearchCard::UpdateProgress() {
    const Data::IResearchInfo* const running = research->TryGetMaxResearch(groupInfo->researchGroup);
    progress->SetActive(running);
    if (!running)
        return;
    progressFill->SetAmount(research->GetProgress(*running));
    const Engine::TimeSpan remaining = time->TryGetTimer(running->ResearchId()).value_or(Engine::TimeSpan());
    progressTime->SetText(remaining.ToString("hh\\:mm\\:ss"));
}

void ResearchCard::Describe(Engine::Description<ResearchCard>& d) {
    d.Bases<Component>();
    d.Authored<&ResearchCard::icon, &ResearchCard::preview, &ResearchCard::label, &ResearchCard::description,
               &ResearchCard::progress, &ResearchCard::nobodyWarning, &ResearchCard::progressFill,
               &ResearchCard::progressTime, &ResearchCard::count, &ResearchCard::countColor, &ResearchCard::button,
               &ResearchCard::badges>();
    d.Injected(&ResearchCard::modals, &ResearchCard::time, &ResearchCard::location, &ResearchCard::research);
}

} // namespace Game::UI
