#include "Game/UI/Congratulations/CongratulationUI.h"

#include "Core/Modals/ModalsController.h"
#include "Core/Time/AbsenceState.h"
#include "Game/Controller/Battles/BattlesController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Data/Locations/LocationSlot.h"
#include "Game/Data/Research/ModuleResearchInfo.h"
#include "Game/Data/Research/TalentResearchInfo.h"
#include "Game/UI/Bank/BankUI.h"
#include "Game/UI/Battles/BattleOutcomeModal.h"
#include "Game/UI/HUD/HUDModal.h"
#include "Game/UI/Rewards/RewardUIEffects.h"
#include "Game/View/Locations/LocationView.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Curtain.h"
#include "engine/scene/Scene.h"

#include <algorithm>

namespace Game::UI {

using View::ModuleView;

void CongratulationUI::OnStart() {
    for (ModuleView* const view : locationView->ModuleViews())
        if (std::ranges::count(congratulationModule.modulesCongratulations, view->Id()) && !view->IsOwned())
            view->State().IsOwned().OnChanged.AddListenerOnce(
                this, [this, view] { Add(congratulationModule, Core::ModalArguments(view)); });
    research->OnResearchEnd.AddListener(this, &CongratulationUI::OnResearchEnd);
    modals->OnStackChanged.AddListener(this, &CongratulationUI::ShowNext);
    const auto& locations = congratulationLocation.locationsCongratulations;
    if (std::ranges::count(locations, &locationView->Location().Id()) && IsLocationNew())
        Add(congratulationLocation, Core::ModalArguments());
}

bool CongratulationUI::IsLocationNew() const {
    return locationView->Location().Slot().Absence().checkTime.Value() == Engine::DateTime();
}

void CongratulationUI::OnResearchEnd(const Data::IResearchInfo* info) {
    if (const auto* const area = dynamic_cast<const Data::ModuleResearchInfo*>(info)) {
        ModuleView* const view = locationView->TryGet(area->ModuleDescriptor());
        if (view && std::ranges::count(congratulationArea.areasCongratulations, view->Id()))
            Add(congratulationArea, Core::ModalArguments(area, view));
    } else if (const auto* const talent = dynamic_cast<const Data::TalentResearchInfo*>(info)) {
        ModuleView* const view = locationView->TryGet(talent->RelatedModuleDescriptor());
        if (!view || std::ranges::count(congratulationTalent.ignoreTalents, talent->TalentId()))
            return;
        const int level = view->State().Level();
        view->HideLevelView(level); // until the window shows it
        Add(congratulationTalent, Core::ModalArguments(talent, view, level));
    }
}

void CongratulationUI::Add(const CongratulationInfoBase& kind, Core::ModalArguments arguments) {
    const auto isLater = [&](const Waiting& other) { return other.kind->priority > kind.priority; };
    queue.insert(std::ranges::find_if(queue, isLater), {&kind, std::move(arguments)});
    ShowNext();
}

void CongratulationUI::ShowNext() {
    if (!queue.empty())
        ShowNextAsync(opening.Restart()).Forget();
}

// Whoever has closed a window may open another one at once, as the rewards of quests do. What the resort has earned
// comes first, and flies to the HUD that the windows take away. And as long as a lesson keeps that back, it wants no
// other window either.
Engine::Task<> CongratulationUI::ShowNextAsync(Engine::CancellationToken) {
    co_await Engine::NextFrame();
    const auto isQuiet = [this] {
        return bankUI->IsEnabled() && !bankUI->IsOpening() && !rewards->IsAnyFlying() && stage->IsFree() &&
               !Engine::Program::Part<Engine::Curtain>().isDown && !IsAnyBrawl();
    };
    co_await Engine::Until([&] { return shown || isQuiet(); });
    if (shown || !IsHudFree())
        co_return;
    const Waiting next = std::move(queue.front());
    queue.erase(queue.begin());
    turn.emplace(*stage).TryBegin();
    shown = &modals->Show(next.kind->modalInfo, next.arguments);
    shown->OnHidden.AddListener(this, [this] {
        shown = nullptr;
        turn.reset();
        ShowNext();
    });
}

// Until the player has read how it ended. That window may still wait for its turn.
bool CongratulationUI::IsAnyBrawl() const {
    return !battles->NecessityBattles().empty() || Engine::Scenes::Current().FindFirst<BattleOutcomeModal>(true);
}

bool CongratulationUI::IsAnyDue() const {
    return !queue.empty() && bankUI->IsEnabled();
}

bool CongratulationUI::IsHudFree() const {
    const Core::CanvasModal* const top = modals->StackTop();
    return top && top->Object().Get<HUDModal>();
}

void CongratulationUI::CongratulationInfoBase::Describe(Engine::Description<CongratulationInfoBase>& d) {
    d.Authored<&CongratulationInfoBase::priority, &CongratulationInfoBase::modalInfo>();
}
void CongratulationUI::CongratulationModule::Describe(Engine::Description<CongratulationModule>& d) {
    d.Bases<CongratulationInfoBase>();
    d.Authored<&CongratulationModule::modulesCongratulations>();
}
void CongratulationUI::CongratulationArea::Describe(Engine::Description<CongratulationArea>& d) {
    d.Bases<CongratulationInfoBase>();
    d.Authored<&CongratulationArea::areasCongratulations>();
}
void CongratulationUI::CongratulationTalent::Describe(Engine::Description<CongratulationTalent>& d) {
    d.Bases<CongratulationInfoBase>();
    d.Authored<&CongratulationTalent::ignoreTalents>();
}
void CongratulationUI::CongratulationLocation::Describe(Engine::Description<CongratulationLocation>& d) {
    d.Bases<CongratulationInfoBase>();
    d.Authored<&CongratulationLocation::locationsCongratulations>();
}

void CongratulationUI::Describe(Engine::Description<CongratulationUI>& d) {
    d.Bases<Component>();
    d.Authored<&CongratulationUI::congratulationModule, &CongratulationUI::congratulationArea,
               &CongratulationUI::congratulationTalent, &CongratulationUI::congratulationLocation>();
    d.Injected(&CongratulationUI::locationView, &CongratulationUI::modals, &CongratulationUI::bankUI,
               &CongratulationUI::battles, &CongratulationUI::research, &CongratulationUI::stage,
               &CongratulationUI::rewards);
}

} // namespace Game::UI
