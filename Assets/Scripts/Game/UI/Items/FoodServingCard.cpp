#include "Game/UI/Items/FoodServingCard.h"

#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/Data/Items/ItemsRecord.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/StyleInfo.h"
#include "Game/UI/Controls/Hop.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"
#include "packages/localization/LocalizeText.h"

#include <cmath>

namespace Game::UI {

namespace Localizator = Korvane::Localization::Localizator;

void FoodServingCard::OnStart() {
    Object().name = item->id->Name();
    if (icon)
        icon->SetName(item->common.icon);
    Say(titleLabel, item->id->ToLocalizationId());
    Say(effectsLabel, item->usage.Format(*paramsInfo, style->darkPositiveTextColor, style->darkNegativeTextColor));
    buttonFaceColor = buttonFace->GetColor();
    button->OnClick.AddListener(this, &FoodServingCard::Serve);
    schedule->OnJobStarted.AddListener(this, &FoodServingCard::UpdateButton);
    schedule->OnJobFinished.AddListener(this, &FoodServingCard::UpdateButton);
    saved->OnServingChanged.AddListener(this, &FoodServingCard::UpdateButton);
    UpdateButton();
}

void FoodServingCard::Serve() {
    saved->SetServing(*item->id);
    if (icon)
        Hop(icon->Object());
}

void FoodServingCard::UpdateButton() {
    const bool isCurrent = saved->Serving() == item->id;
    button->SetInteractable(!isCurrent && !schedule->IsTimeFor(blockingJobId));
    buttonBorder->SetActive(!isCurrent);
    buttonFace->SetColor(isCurrent ? buttonCurrentFaceColor : buttonFaceColor);
    if (buttonLabel)
        UpdateLabel(isCurrent);
}

std::string FoodServingCard::FormatPrice(const Data::ParamEffect& price) const {
    const Data::ParamInfo* const money = paramsInfo->TryGet(price.param);
    return money ? money->FormatLabel(std::abs(price.value)) : Engine::Format("{0}", std::abs(price.value));
}

void FoodServingCard::UpdateLabel(bool isCurrent) {
    const Data::ParamEffect* const price = item->creation.TryGet(Data::ParamIds::MoneySoft());
    buttonLabel->SetID(price ? buttonLabelPaidId : buttonLabelFreeId);
    buttonLabel->SetArguments({Localizator::Get(isCurrent ? currentLabelId : notCurrentLabelId),
                               price ? FormatPrice(*price) : Localizator::Get("MoneyFree")});
}

void FoodServingCard::Describe(Engine::Description<FoodServingCard>& d) {
    d.Bases<Component>();
    d.Authored<&FoodServingCard::icon, &FoodServingCard::titleLabel, &FoodServingCard::effectsLabel,
               &FoodServingCard::button, &FoodServingCard::buttonLabel, &FoodServingCard::buttonLabelFreeId,
               &FoodServingCard::buttonLabelPaidId, &FoodServingCard::buttonFace, &FoodServingCard::buttonBorder,
               &FoodServingCard::buttonCurrentFaceColor, &FoodServingCard::currentLabelId,
               &FoodServingCard::notCurrentLabelId>();
    d.Injected(&FoodServingCard::item, &FoodServingCard::paramsInfo, &FoodServingCard::style, &FoodServingCard::saved,
               &FoodServingCard::schedule);
}

} // namespace Game::UI
