#include "Game/UI/Profiles/ProfileAvailabilityUI.h"

#include "Core/SceneTools/EaseSpline.h"
#include "Game/Controller/Profiles/ProfilesAvailabilityController.h"
#include "Game/Data/Profiles/ProfilesInfo.h"
#include "Game/UI/Profiles/ProfileCardUI.h"
#include "engine/canvas/Selectable.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using Controller::ProfileAvailability;
using Engine::Tween;
using Korvane::Helpers::Show;

void ProfileAvailabilityUI::OnStart() {
    Data::ProfileId* const profile = profileInfo->Id();
    Object().name = profile->Name();
    availabilities->OnAvailabilityChanged.AddListener(this, &ProfileAvailabilityUI::SetAvailability);
    SetAvailability(nullptr, availabilities->GetAvailability(profile));
    ownButton->OnClick.AddListenerOnce(this, &ProfileAvailabilityUI::SetOwned);
}

void ProfileAvailabilityUI::SetAvailability(const Data::ProfileId* profile, const ProfileAvailability& availability) {
    if (profile && profile != profileInfo->Id())
        return;
    if (availabilityIcon)
        Tween::KillAll(&availabilityIcon->Object());
    if (availability.state == ProfileAvailability::Owned) {
        ownButton->SetEnabled(false);
        card->SetPresented(true, profile != nullptr);
        return;
    }
    const bool isAvailable = availability.IsAllowed();
    ShowBack(isAvailable);
    if (isAvailable || !availabilityHint)
        return;
    availabilityHint->SetID(availability.ConditionLocalizationId());
    const auto subjects = availability.ConditionSubjects();
    availabilityHint->SetArguments({subjects.begin(), subjects.end()});
}

void ProfileAvailabilityUI::ShowBack(bool isAvailable) {
    Show(availableUI, isAvailable);
    Show(unavailableUI, !isAvailable);
    if (availabilityIcon) {
        availabilityIcon->SetColor(isAvailable ? availableIconColor : unavailableIconColor);
        availabilityIcon->grey = isAvailable ? 0 : unavailableIconGrey;
        if (isAvailable)
            WiggleIcon();
    }
    ownButton->SetEnabled(true);
    ownButton->SetInteractable(isAvailable);
    card->SetPresented(false, false);
}

void ProfileAvailabilityUI::WiggleIcon() {
    constexpr double Seconds = 2;
    constexpr float Larger = 1.125f, Degrees = 10;
    constexpr Core::EaseSpline ThereAndBack{0, -1, 1, 0};
    Engine::SceneObject& icon = availabilityIcon->Object();
    Tween::Scale(icon, {Larger, Larger, 1}, Seconds)
        .SetEase(Engine::Ease::InOutExpo)
        .SetLoops(Tween::Endless, Engine::Loop::BackAndForth);
    Tween::Turn(icon, Engine::Quaternion::About({0, 0, 1}, Degrees), Seconds)
        .SetEase(ThereAndBack)
        .SetLoops(Tween::Endless);
}

void ProfileAvailabilityUI::SetOwned() {
    availabilities->SetOwned(*profileInfo->Id());
}

void ProfileAvailabilityUI::Describe(Engine::Description<ProfileAvailabilityUI>& d) {
    using Self = ProfileAvailabilityUI;
    d.Bases<Component>();
    d.Authored<&Self::card, &Self::availableUI, &Self::unavailableUI, &Self::availabilityIcon,
               &Self::unavailableIconGrey, &Self::unavailableIconColor, &Self::availableIconColor, &Self::ownButton,
               &Self::availabilityHint>();
    d.Injected(&Self::availabilities, &Self::profileInfo);
}

} // namespace Game::UI
