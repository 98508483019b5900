#include "Game/UI/Locations/LocationCard.h"

#include "Core/Extensions/ColorExtensions.h"
#include "Core/Extensions/TimeExtensions.h"
#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Locations/LocationsController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Data/Locations/LocationsInfo.h"
#include "Game/Data/StyleInfo.h"
#include "Game/UI/Controls/Grey.h"
#include "Game/UI/Locations/ReformedModals.h"
#include "engine/canvas/Selectable.h"
#include "engine/runtime/Format.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

#include <cmath>

namespace Game::UI {

using Controller::IParam;
using Controller::LocationController;

static IParam* ExitsOf(const LocationController& location, const Data::LocationsInfo& infos) {
    return location.Params().TryGetParam(infos.requirePreviousParamId);
}

void LocationCard::OnStart() {
    Object().name = info->id->ToLocalizationId();
    titleLabel->SetID(info->id->ToLocalizationId());
    info->preview.Make(*previewPlace);
    const bool hasTeasers = teaserPrefab && !info->teasers.empty();
    teaserUI->SetActive(hasTeasers);
    if (hasTeasers)
        for (const std::string& teaser : info->teasers)
            teaserPrefab.Make(*teaserPlace).Get<Korvane::Localization::LocalizeText>()->SetID(teaser);
    descriptionLabel->SetID(info->id->ToLocalizationId(hasTeasers ? "desc_short" : "desc"));
    openButton->OnClick.AddListener(this, [this] { locations->Own(*info->id); });
    travelButton->OnClick.AddListener(this, &LocationCard::Travel);
    statisticsButton->OnClick.AddListener(this, [this] { modals->Show<ReformedLocationModal>(info); });
    locations->OnLocationVacanted.AddListener(this, &LocationCard::UpdateState);
    locations->OnLocationOwned.AddListener(this, &LocationCard::UpdateState);
    locations->CurrentLocation().OnChanged.AddListener(this, &LocationCard::UpdateState);
    WatchPrevious();
    UpdateState();
    CountDown().Forget();
}

LocationController* LocationCard::Owned() const {
    return locations->IsOwned(*info->id) ? locations->TryGetOwned(*info->id) : nullptr;
}

void LocationCard::WatchPrevious() {
    const Data::LocationId* const previous = locations->Info().TryGetPrevious(info->id);
    const LocationController* const location = previous ? locations->TryGetOwned(*previous) : nullptr;
    if (IParam* const exits = location ? ExitsOf(*location, locations->Info()) : nullptr)
        exits->OnChanged.AddListener(this, &LocationCard::UpdateRequirement);
}

void LocationCard::UpdateState() {
    LocationController* const location = Owned();
    const bool isVacant = locations->IsVacant(*info->id), isHere = locations->CurrentLocation() == location;
    openButton->Object().SetActive(!location);
    openButton->SetInteractable(isVacant);
    lockLabel->SetID(isVacant ? lockVacantFormat : lockUnavailableFormat);
    ShowGrey(*previewPlace, !location && !isVacant);
    travelButton->Object().SetActive(location && !isHere);
    statisticsButton->Object().SetActive(location);
    youAreHere->SetActive(location && isHere);
    if (IParam* const exits = location ? ExitsOf(*location, locations->Info()) : nullptr) {
        exits->OnChanged.RemoveListeners(this);
        exits->Watch(this, &LocationCard::UpdateExitsCount);
    }
    UpdateRequirement();
    UpdateBank();
}

void LocationCard::UpdateRequirement() {
    const Data::LocationId* const previous = locations->Info().TryGetPrevious(info->id);
    requirement->SetActive(previous && !Owned());
    if (!previous)
        return;
    const bool isSatisfied = locations->IsPreviousRequirementSatisfied(*info->id);
    requirementUIPositive->SetActive(isSatisfied);
    requirementUINegative->SetActive(!isSatisfied);
    const Engine::Color& color = isSatisfied ? styleInfo->darkPositiveTextColor : styleInfo->darkNegativeTextColor;
    std::string amount = Engine::FormatNumber(info->requirePreviousParamAmount, "0");
    const LocationController* const location = locations->TryGetOwned(*previous);
    if (const IParam* const exits = location ? ExitsOf(*location, locations->Info()) : nullptr; exits && !isSatisfied)
        amount = exits->FormattedValue() + "/" + amount;
    requirementsLabel->SetArguments({"#" + Core::ToOpaqueHex(color), amount,
                                     Korvane::Localization::Localizator::Get(previous->ToLocalizationId())});
}

void LocationCard::UpdateExitsCount() {
    exitsCountLabel->SetArgument(0, ExitsOf(*Owned(), locations->Info())->FormattedValue());
}

Engine::Task<> LocationCard::CountDown() {
    while (true) {
        co_await Engine::Delay(1);
        UpdateBank();
    }
}

// It doesn't collect while the player is there.
void LocationCard::UpdateBank() {
    const LocationController* const location = Owned();
    bank->SetActive(location);
    if (!location)
        return;
    const Core::AbsenceController& absence = location->Absence();
    // Less than nothing when the clock was ahead.
    const Engine::TimeSpan away =
        location->IsActive() ? Engine::TimeSpan() : std::max(absence.DurationClamped(), Engine::TimeSpan());
    const bool isFull = away >= absence.DurationMax();
    attention->SetActive(isFull);
    const auto left = Engine::TimeSpan::FromSeconds(std::ceil((absence.DurationMax() - away).TotalSeconds()));
    bankLabel->SetArgument(0, Core::ToLocalized(left, false, left.TotalHours() < 1)); // there is room for two parts
    bankLabel->SetID(isFull ? lockTimeOutFormat : lockTimerFormat);
}

void LocationCard::Travel() {
    if (locations->TrySetLocation(*info->id))
        return;
    Korvane::Helpers::Show(lockTooltip, false);
    comingSoon->SetActive(false); // what moves there begins anew with each tap
    comingSoon->SetActive(true);
}

void LocationCard::Describe(Engine::Description<LocationCard>& d) {
    d.Bases<Component>();
    d.Authored<&LocationCard::titleLabel, &LocationCard::descriptionLabel, &LocationCard::teaserUI,
               &LocationCard::teaserPlace, &LocationCard::teaserPrefab, &LocationCard::previewPlace,
               &LocationCard::bank, &LocationCard::attention, &LocationCard::lockLabel, &LocationCard::bankLabel,
               &LocationCard::lockUnavailableFormat, &LocationCard::lockVacantFormat, &LocationCard::lockTimerFormat,
               &LocationCard::lockTimeOutFormat, &LocationCard::requirement, &LocationCard::requirementUIPositive,
               &LocationCard::requirementUINegative, &LocationCard::requirementsLabel, &LocationCard::exitsCountLabel,
               &LocationCard::statisticsButton, &LocationCard::openButton, &LocationCard::travelButton,
               &LocationCard::youAreHere, &LocationCard::lockTooltip, &LocationCard::comingSoon>();
    d.Injected(&LocationCard::locations, &LocationCard::styleInfo, &LocationCard::modals);
}

} // namespace Game::UI
