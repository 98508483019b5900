#include "Game/UI/Research/ResearchBadge.h"

#include "Core/Time/TimeController.h"
#include "Core/Trade/TradeController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Data/Params/MoneyParam.h"
#include "Game/Data/Research/TalentResearchInfo.h"
#include "engine/canvas/Fill.h"

#include <algorithm>

namespace Game::UI {

void ResearchBadge::AddTrackedGroup(Data::ResearchGroup* group) {
    if (!std::ranges::count(trackedGroups, group))
        trackedGroups.push_back(group);
}

std::vector<const Data::IResearchInfo*> ResearchBadge::OpenResearches() const {
    std::vector<const Data::IResearchInfo*> open;
    for (const auto& info : research->Info().AllResearchInfo())
        if (std::ranges::count(trackedGroups, info->ResearchGroup()) && !research->IsResearched(*info))
            open.push_back(info.get());
    return open;
}

void ResearchAvailableBadge::OnStart() {
    Badge::OnStart();
    trade->ListenChanged(Data::MoneyParam::CurrencyName, {this, &ResearchAvailableBadge::Check});
    research->OnResearchStart.AddListener(this, &ResearchAvailableBadge::Check);
    research->OnResearchEnd.AddListener(this, &ResearchAvailableBadge::Check);
    Check();
}

void ResearchAvailableBadge::Check() {
    SetMissed(!research->IsAnyResearching() &&
              std::ranges::any_of(OpenResearches(), [this](const auto* info) { return CanStart(*info); }));
}

// An area shows also while something must be built for it first: that is where its card says so.
bool ResearchAvailableBadge::CanStart(const Data::IResearchInfo& info) const {
    const auto* const talent = dynamic_cast<const Data::TalentResearchInfo*>(&info);
    if (!talent)
        return true;
    const auto price = talent->GetPrice(research->GetLevel(talent->ResearchId()));
    return research->IsOpen(*talent) && price && trade->CanPay(price);
}

void ResearchProgressBadge::OnStart() {
    Badge::OnStart();
    for (const Data::IResearchInfo* const info : OpenResearches()) {
        const std::string id = info->ResearchId();
        time->ListenTimerStart(id, {this, [this] { SetMissed(true); }}, false);
        time->ListenTimerExpire(id, {this, [this] { SetMissed(false); }}, false);
        if (progressFill)
            time->ListenTimerRemain(id,
                                    {this, [this, info] { progressFill->SetAmount(research->GetProgress(*info)); }});
    }
}

void ResearchBadge::Describe(Engine::Description<ResearchBadge>& d) {
    d.Bases<Badge>();
    d.Authored<&ResearchBadge::trackedGroups>();
    d.Injected(&ResearchBadge::research);
}
void ResearchAvailableBadge::Describe(Engine::Description<ResearchAvailableBadge>& d) {
    d.Bases<ResearchBadge>();
    d.Injected(&ResearchAvailableBadge::trade);
}
void ResearchProgressBadge::Describe(Engine::Description<ResearchProgressBadge>& d) {
    d.Bases<ResearchBadge>();
    d.Authored<&ResearchProgressBadge::progressFill>();
    d.Injected(&ResearchProgressBadge::time);
}

} // namespace Game::UI
