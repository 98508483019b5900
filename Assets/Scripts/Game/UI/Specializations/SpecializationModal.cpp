#include "Game/UI/Specializations/SpecializationModal.h"

#include "Core/Extensions/ColorExtensions.h"
#include "Core/Modals/CanvasModal.h"
#include "Core/Modals/ModalsController.h"
#include "Core/Trade/MoneyKinds.h"
#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Modules/ModuleController.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/Modules/ModuleInfo.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/StyleInfo.h"
#include "Game/UI/Specializations/SpecializationCard.h"
#include "Game/UI/Specializations/SpecializationResetModal.h"
#include "Game/View/Modules/ModuleSpecializations.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Toggle.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/FrameLoop.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/helpers/Utils/Const.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

using Data::ParamInfo;
using Data::SpecializationIds;
using Korvane::Helpers::Show;

void SpecializationModal::OnStart() {
    if (cardsPlace)
        MakeCards();
    if (resetButton)
        resetButton->OnClick.AddListener(this, [this] { modals->Show<SpecializationResetModal>(specializations); });
    if (upgradeButton)
        upgradeButton->OnTraded.AddListener(this, [this](const Core::Money&, bool success) {
            if (success)
                Upgrade();
        });
    specializations->ModuleView()->Module().specialization.Watch(this, &SpecializationModal::UpdateView);
}

void SpecializationModal::MakeCards() {
    for (const auto& view : specializations->Views()) {
        Data::SpecializationId* const id = SpecializationIds::TryGetOf(view->Id());
        if (!id)
            continue;
        Engine::Scope scope(container);
        scope.Instance(*id);
        SpecializationCard* const card = cardPrefab.Make(*cardsPlace, &scope).Get<SpecializationCard>();
        card->Object().name = id->Name();
        card->Toggle()->SetOn(id == specializations->ModuleView()->Module().specialization);
        card->Toggle()->SetGroup(cardsGroup.Get());
        const auto select = [this, id, selected = view.Get()](bool isOn) {
            if (!isOn)
                return;
            selectedId = id;
            selectedView = selected;
            UpdateView();
        };
        card->Toggle()->OnValueChanged.AddListener(this, select);
        select(card->Toggle()->IsOn());
        cards[id] = card;
    }
}

// The cards are there after the window's first frame.
Engine::Task<> SpecializationModal::SelectCard(const Data::SpecializationId* id) {
    co_await Engine::NextFrame(Engine::Phase::Update, 2);
    if (const auto card = cards.find(id); card != cards.end())
        card->second->Toggle()->SetOn(true);
}

void SpecializationModal::Upgrade() {
    auto& chosen = specializations->ModuleView()->Module().specialization;
    if (chosen == SpecializationIds::None())
        chosen.Set(selectedId); // which builds its first level
    else
        selectedView->Module().Upgrade();
    UpdateView();
}

bool SpecializationModal::IsLocked() const {
    const Data::SpecializationId* const chosen = specializations->ModuleView()->Module().specialization;
    return chosen != SpecializationIds::None() && chosen != selectedId;
}

void SpecializationModal::UpdateView() {
    Show(selectedUI, selectedId);
    if (selectedId)
        UpdateDetails();
    UpdateActions();
}

void SpecializationModal::UpdateDetails() {
    Show(selectedLockUI, IsLocked());
    Show(selectedLevelUI, selectedId == specializations->ModuleView()->Module().specialization);
    if (selectedLevelLabel)
        selectedLevelLabel->SetArgument(0, selectedView->Module().Level().Value());
    if (selectedIcon)
        selectedIcon->SetName(selectedId->colorIcon);
    Say(selectedName, selectedId->ToLocalizationId());
    Say(selectedDescription, selectedId->ToLocalizationDescriptionId());
    Say(selectedBonusLabel, BonusText());
}

void SpecializationModal::UpdateActions() {
    const bool isAnyChosen = specializations->ModuleView()->Module().specialization != SpecializationIds::None();
    const bool isOpen = selectedId && !IsLocked();
    const bool canRise = isOpen && selectedView->Module().IsNextGradeAvailable();
    if (resetButton)
        resetButton->Object().SetActive(isAnyChosen);
    Show(lockUI, selectedId && !isOpen);
    Show(maxUI, isOpen && !canRise);
    Show(upgradeUI, canRise);
    if (!canRise || !upgradeButton)
        return;
    const auto price = selectedView->Module().TryGetPrice();
    upgradeButton->SetMoney(price ? price : std::make_shared<Core::MoneyFree>());
    Say(upgradeLabel, selectedView->Module().Level() < 1 ? buyId : upgradeId);
}

// What the next level adds to the need that it serves and to the location; of the last level, all that it gives.
std::string SpecializationModal::BonusText() const {
    std::vector<const Data::ParamId*> ids{selectedId->necessityId};
    std::ranges::copy(locationsInfo->rootParams, std::back_inserter(ids));
    std::vector<const ParamInfo*> told;
    std::string text;
    for (const Data::ParamId* const id : ids) {
        const ParamInfo* param = params->TryGet(id);
        if (!param)
            continue;
        if (const ParamInfo* const generator = params->TryGet(param->TryGet(Data::LinkedParamPurpose::Generator)))
            param = generator;
        if (std::ranges::count(told, param))
            continue; // money and its income are both listed, and mean the same here
        told.push_back(param);
        text += BonusText(*param);
    }
    return text;
}

std::string SpecializationModal::BonusText(const ParamInfo& param) const {
    Controller::ModuleController& module = selectedView->Module();
    const auto valueOf = [](const Data::ParamEffect* effect) { return effect ? effect->value : 0; };
    const Data::ModuleInfo::Grade& current = module.CurrentGrade();
    const bool canRise = module.IsNextGradeAvailable();
    const double value = canRise ? valueOf(module.NextGrade().after.TryGet(param.id)) -
                                       (module.IsOwned() ? valueOf(current.after.TryGet(param.id)) : 0)
                                 : valueOf(current.TryGetSince(param.id));
    if (value <= Korvane::Helpers::Const::Tiny)
        return "";
    return Engine::Format("{0} <color=#{1}>{2}{3}</color>   ", param.GetIcon(),
                          Core::ToOpaqueHex(style->positiveTextColor), canRise ? "+" : "", param.FormatValue(value));
}

void SpecializationModal::Describe(Engine::Description<SpecializationModal>& d) {
    d.Bases<Component>();
    d.Authored<&SpecializationModal::cardsGroup, &SpecializationModal::cardPrefab, &SpecializationModal::cardsPlace,
               &SpecializationModal::selectedUI, &SpecializationModal::selectedLockUI,
               &SpecializationModal::selectedLevelUI, &SpecializationModal::selectedLevelLabel,
               &SpecializationModal::selectedName, &SpecializationModal::selectedDescription,
               &SpecializationModal::selectedBonusLabel, &SpecializationModal::selectedIcon,
               &SpecializationModal::resetButton, &SpecializationModal::upgradeUI, &SpecializationModal::maxUI,
               &SpecializationModal::lockUI, &SpecializationModal::upgradeButton, &SpecializationModal::upgradeLabel,
               &SpecializationModal::buyId, &SpecializationModal::upgradeId>();
    d.Injected(&SpecializationModal::specializations, &SpecializationModal::modals, &SpecializationModal::locationsInfo,
               &SpecializationModal::params, &SpecializationModal::style, &SpecializationModal::container);
}

} // namespace Game::UI
