/*
 * Turns a card from its unknown look to its known one when its kind of unit has been met. OnStart
 * tries Reveal at once; later events go through BeSurprised, which tries again and adds the
 * animation and the sound only if that try succeeded. The two share isRevealed, which goes from
 * false to true once and then stops further work. Reveal ends in DisplayEffects, which divides the
 * effects between two labels.
 */
#include "Game/UI/Profiles/UnitSpecialCard.h"

#include "Core/Audio/AudioController.h"
#include "Game/Controller/Units/UnitsController.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/Data/Units/UnitsSlot.h"
#include "Game/UI/Units/Portrait.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using Data::ParamInfo;
using Korvane::Localization::Localizator::GetComplex;

void Revealable::Reveal() const {
    Korvane::Helpers::Show(unknown, false);
    Korvane::Helpers::Show(revealed, true);
}

void UnitSpecialCard::OnStart() {
    // Comes before the listener, so that a kind met earlier is simply shown, without the surprise.
    Reveal();
    units->OnUnitPresented.AddListener(this, &UnitSpecialCard::BeSurprised);
}

void UnitSpecialCard::BeSurprised() {
    // The handler isn't told whom the event is about, so it compares the flag before and after:
    // only a change from false to true is news for this card.
    const bool wasKnown = isRevealed;
    Reveal();
    if (isRevealed == wasKnown)
        return;
    if (auto* const face = avatarRevealable.revealed ? avatarRevealable.revealed->Get<Engine::Rectangle>() : nullptr)
        FillFace(*face);
    Korvane::Helpers::Show(surprise, true);
    if (audio)
        audio->PlaySound(surpriseSound);
}

// Its colours rise from below.
void UnitSpecialCard::FillFace(Engine::Rectangle& face) {
    // Copied before the height is set to 0, because the tween ends there: a face of 80 by 100
    // starts at 80 by 0 and is whole after 0.5. Reveal has hidden the unknown shape by now, so it
    // is shown again while the face grows.
    const Engine::Vector2 whole = face.sizeDelta;
    face.sizeDelta.y = 0;
    Korvane::Helpers::Show(avatarRevealable.unknown, true);
    Engine::Tween::To(&face, &Engine::Rectangle::sizeDelta, whole, 0.5).OnComplete(this, [this] {
        avatarRevealable.Reveal();
    });
}

void UnitSpecialCard::Reveal() {
    if (isRevealed || !unitsSlot->IsPresented(*info->unit))
        return;
    isRevealed = true;
    if (avatar && info->Avatar())
        ShowPortrait(info->Avatar(), *avatar);
    avatarRevealable.Reveal();
    if (icon) {
        icon->SetName(info->Icon());
        icon->SetColor(info->IconColor());
    }
    iconRevealable.Reveal();
    Say(titleLabel, info->unit->ToLocalizationId());
    Say(descriptionLabel, info->unit->ToLocalizationDescriptionId());
    DisplayEffects();
}

void UnitSpecialCard::DisplayEffects() {
    // Without the money or its link, generator stays null and no effect is taken for income.
    const ParamInfo* const money = paramsInfo->TryGet(Data::ParamIds::MoneySoft());
    const Data::ParamId* const generator = money ? money->TryGet(Data::LinkedParamPurpose::Generator) : nullptr;
    std::string others;
    for (const Data::ParamEffect& effect : info->stay) {
        if (generator && effect.param == generator) {
            if (incomeLabel) {
                incomeLabel->Object().SetActive(true);
                incomeLabel->SetText(money->FormatLabel(Engine::Format(GetComplex(incomeFormat), effect.value)));
            }
        } else if (const ParamInfo* const param = paramsInfo->TryGet(effect.param)) {
            // Each text goes in front of the earlier ones, so effects A and B read "B  A".
            others = param->FormatLabel(effect.value) + "  " + others;
        }
    }
    if (const size_t at = info->passiveAbility.find('_'); at != std::string::npos) {
        // The word between the first two underscores: in "add_speed_5" they are at 3 and 9, so 5
        // characters from 4 give "speed". Without a second one the length is huge, and substr
        // stops at the end of the string.
        const std::string second = info->passiveAbility.substr(at + 1, info->passiveAbility.find('_', at + 1) - at - 1);
        if (const ParamInfo* const param = paramsInfo->TryGet(Data::ParamIds::TryGet(second)))
            others += param->FormatLabel(abilityFormat);
    }
    paramsLabel->SetText(others);
}

void Revealable::Describe(Engine::Description<Revealable>& d) {
    d.Authored<&Revealable::unknown, &Revealable::revealed>();
}

void UnitSpecialCard::Describe(Engine::Description<UnitSpecialCard>& d) {
    using Self = UnitSpecialCard;
    d.Bases<Component>();
    d.Authored<&Self::avatar, &Self::avatarRevealable, &Self::icon, &Self::iconRevealable, &Self::titleLabel,
               &Self::descriptionLabel, &Self::paramsLabel, &Self::incomeLabel, &Self::incomeFormat,
               &Self::abilityFormat, &Self::surprise, &Self::surpriseSound>();
    d.Injected(&Self::paramsInfo, &Self::unitsSlot, &Self::units, &Self::info);
    d.Injected(&Self::audio, false);
}

} // namespace Game::UI
