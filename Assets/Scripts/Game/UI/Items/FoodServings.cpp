#include "Game/UI/Items/FoodServings.h"

#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Schedule/ScheduleController.h"
#include "Game/Data/Items/ItemsInfo.h"
#include "Game/Data/Items/ItemsRecord.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/StyleInfo.h"
#include "Game/Data/Units/CareInfos.h"
#include "Game/UI/Items/FoodServingCard.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Scope.h"

namespace Game::UI {

void FoodServings::OnStart() {
    for (const auto& item : items->Get(&location->Id())) {
        if (!foodInfo->IsFood(item->id))
            continue;
        Engine::Scope card(container);
        card.Instance(item);
        servingCardPrefab.Make(*servingCardsPlace, &card).Get<FoodServingCard>()->SetBlockingJob(busyJobId);
    }
    schedule->OnJobStarted.AddListener(this, &FoodServings::UpdateBusy);
    schedule->OnJobFinished.AddListener(this, &FoodServings::UpdateBusy);
    if (!schedule->ActiveJobs().empty())
        UpdateBusy();
    saved->OnServingChanged.AddListener(this, &FoodServings::UpdateServing);
    UpdateServing();
}

void FoodServings::UpdateBusy() {
    busyBadge->SetActive(schedule->IsTimeFor(busyJobId));
}

void FoodServings::UpdateServing() {
    const auto serving = items->TryGet(&location->Id(), saved->Serving());
    if (currentServingLabel && serving)
        currentServingLabel->SetText(
            serving->Effects().Format(*paramsInfo, style->darkPositiveTextColor, style->darkNegativeTextColor));
}

void FoodServings::Describe(Engine::Description<FoodServings>& d) {
    d.Bases<Component>();
    d.Authored<&FoodServings::busyJobId, &FoodServings::busyBadge, &FoodServings::currentServingLabel,
               &FoodServings::servingCardsPlace, &FoodServings::servingCardPrefab>();
    d.Injected(&FoodServings::container, &FoodServings::schedule, &FoodServings::location, &FoodServings::items,
               &FoodServings::foodInfo, &FoodServings::paramsInfo, &FoodServings::style, &FoodServings::saved);
}

} // namespace Game::UI
