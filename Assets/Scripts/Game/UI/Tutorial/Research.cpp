#include "Game/UI/Tutorial/Research.h"

#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Research/ResearchController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Params/ParamInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsInfo.h"
#include "Game/UI/Research/ResearchAreaCard.h"
#include "Game/UI/Research/ResearchAreaModal.h"
#include "Game/UI/Research/ResearchCard.h"
#include "Game/UI/Research/ResearchModal.h"
#include "Game/UI/Research/TalentDescriptionUI.h"
#include "Game/UI/Research/TalentNodeUI.h"
#include "Game/UI/Research/TalentsResearchModal.h"
#include "Game/UI/Tutorial/FreeOfCharge.h"
#include "Game/UI/Tutorial/Undisturbed.h"
#include "Game/View/Locations/LocationView.h"
#include "engine/canvas/Selectable.h"

namespace Game::UI::Tutorial {

using namespace Engine;

// While something is being researched, its windows couldn't be used.
bool Research::CanBegin() const {
    return ModuleScenario::CanBegin() && !research->IsAnyResearching();
}

Task<> Research::ExecuteAsync() {
    const Undisturbed undisturbed(*bankUI, *gift);
    AddResearchers();
    const Ref<ResearchModal> inventors = co_await IntroduceAsync<ResearchModal>();
    if (!inventors)
        co_return;
    ResearchCard* const* const areas = inventors->Cards().Find(areasGroup);
    ResearchCard* const* const talents = inventors->Cards().Find(talentsGroup);
    if (!areas || !talents)
        co_return;
    const Ref<Core::CanvasModal> window = inventors->Object().Get<Core::CanvasModal>();
    {
        const Locked locked(*this, *window, inventors->CloseButton());
        (*talents)->Button()->SetInteractable(false);
        co_await ShowAreasAsync(**areas);
        (*areas)->Button()->SetInteractable(false);
        (*talents)->Button()->SetInteractable(true);
        co_await ShowTalentsAsync(**talents);
    }
    if (window)
        window->Hide();
}

void Research::AddResearchers() const {
    const auto info = units->Info().TryGet(&locationView->Location().Id(), targetUnitId);
    while (info && units->GetCountAll(targetUnitId) < info->amountInitial)
        units->Add(targetUnitId, true);
}

Task<> Research::ShowAreasAsync(ResearchCard& areas) {
    {
        const Passing<Finger> finger = PointAt(areas.Button()->Object(), -62);
        co_await Until([this] { return FindOpen<ResearchAreaModal>() != nullptr; });
    }
    co_await Speach(thirdMesseges);
    ResearchAreaModal* const opened = FindOpen<ResearchAreaModal>();
    if (!opened)
        co_return;
    for (const auto& [module, card] : opened->Cards())
        card->Button()->SetInteractable(false);
    co_await CloseAsync(opened->Object().Get<Core::CanvasModal>(), opened->CloseButton());
    co_await NextFrame(Phase::Update, 2);
}

Task<> Research::ShowTalentsAsync(ResearchCard& talents) {
    {
        const Passing<Finger> finger = PointAt(talents.Button()->Object(), -62);
        co_await Until([this] { return FindOpen<TalentsResearchModal>() != nullptr; });
    }
    const Ref<TalentsResearchModal> tree = FindOpen<TalentsResearchModal>();
    OfferOnlyFreeTalent(*tree);
    co_await Speach(fourthMesseges);
    if (!tree)
        co_return;
    const Ref<Core::CanvasModal> window = tree->Object().Get<Core::CanvasModal>();
    co_await LearnAsync(tree);
    co_await CloseAsync(window, tree ? tree->CloseButton() : nullptr);
}

void Research::OfferOnlyFreeTalent(const TalentsResearchModal& tree) const {
    for (TalentNodeUI* const node : tree.TalentNodes()) {
        node->OnPressed.RemoveListeners(&tree);
        node->UpdatePressed(freeTalent);
    }
}

// Whoever has any level of it has had it for nothing already, or has paid for it.
Task<> Research::LearnAsync(Ref<TalentsResearchModal> tree) {
    const std::string& name = freeTalent->Name();
    if (research->GetLevel(name) > 0)
        co_return;
    const Locked locked(*this, *tree->Object().Get<Core::CanvasModal>(), tree->CloseButton());
    co_await NextFrame(Phase::Update, 3);
    tree->TopPanel()->Object().SetActive(false);
    if (const Data::ParamInfo* const duration = paramsInfo->TryGet(researchParamId))
        tree->TalentTime()->SetInfo(duration->FormatValue(0));
    for (TalentNodeUI* const node : tree->TalentNodes())
        node->Unsubscribe();
    Core::TradeButton& learn = *tree->Buttons().front();
    const FreeOfCharge free(learn);
    {
        const Passing<Finger> finger = PointAtButton(learn.Object());
        finger->Anhor({0.8f, 0.22f}); // there is little room beside it
        co_await learn.OnTraded.Next();
    }
    research->ForceResearch(name);
    co_await Until([&] { return !research->IsResearching(name); });
    if (!tree)
        co_return;
    OfferOnlyFreeTalent(*tree);
    learn.SetInteractable(false);
}

void Research::Describe(Description<Research>& d) {
    d.Bases<ModuleScenario>();
    d.Authored<&Research::targetUnitId, &Research::freeTalent, &Research::researchParamId, &Research::areasGroup,
               &Research::talentsGroup, &Research::hudResearchButtonPath, &Research::thirdMesseges,
               &Research::fourthMesseges>();
    d.Injected(&Research::research, &Research::units, &Research::paramsInfo);
}

} // namespace Game::UI::Tutorial
