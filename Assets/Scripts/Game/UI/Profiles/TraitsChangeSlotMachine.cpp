#include "Game/UI/Profiles/TraitsChangeSlotMachine.h"

#include "Core/SceneTools/EaseSpline.h"
#include "Game/Controller/Profiles/ProfileController.h"
#include "Game/Data/Profiles/ProfilesInfo.h"
#include "Game/UI/Units/UnitOverlayElement.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Interface.h"
#include "engine/canvas/LayoutGroup.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/helpers/Utils/Const.h"

#include <cmath>
#include <numbers>

namespace Game::UI {

using namespace Engine;
using Korvane::Helpers::Const::GoldenInvSq;

namespace {
constexpr float CelebrationScale = 1.125f;

int Mod(int value, int count) {
    return (value % count + count) % count;
}
} // namespace

// The last trait stands before the first one and the first one behind the last, so that the reel has no end.
void TraitsChangeSlotMachine::OnStart() {
    if (!profile) // its unit left at that very moment
        return;
    const int count = int(traits.size());
    for (int i = 0; i < count + 2; i++) {
        Icon* const icon = Korvane::Helpers::GetChildOrClone(*iconsPlace, i, icons);
        if (const Data::ITraitInfo* const info = profilesInfo->TryGet(traits[size_t(Mod(i - 1, count))]))
            icon->SetName(info->icon);
    }
    Interface::Current().LayOut();
    const auto has = [this](const Data::TraitId* trait) { return profile->HasTrait(trait); };
    const auto drawn = std::ranges::find_if(traits, has);
    Animate(drawn == traits.end() ? count - 1 : int(drawn - traits.begin()));
}

void TraitsChangeSlotMachine::Animate(int selectedTraitIndex) {
    const int count = int(traits.size()), selected = Mod(selectedTraitIndex, count);
    focused = selected == 0 ? count + 1 : selected + 1;
    const float loop = loopingDuration / float(loopsCount), way = float(focused - 1);
    const float lastTurn = lastLoopDurationRate * loop * way / float(count), length = loopingDuration + lastTurn;

    Tween::KillAll(this);
    Tween::Run(this, length,
               [=, this](float t) {
                   const float width = iconsPlace->Size().x, gap = iconsLayout->gap;
                   if (width <= 0) // a window hides it, and nothing of it is laid out
                       return;
                   const float step = (width + gap) / float(icons.size()) / width;
                   const float first = 1.5f * step - gap / width / 2;
                   const float seconds = t * length, rest = seconds - loopingDuration;
                   const float passed = rest < 0 ? std::fmod(seconds, loop) / loop * float(count)
                                                 : Evaluate(Ease::OutBack, std::min(rest / lastTurn, 1.0f)) * way;
                   iconsPlace->pivot.x = first + passed * step;
                   UpdateIconsFishEye();
               })
        .SetEase(Ease::Linear)
        .SetLate()
        .OnComplete(this, &TraitsChangeSlotMachine::Celebrate);
}

void TraitsChangeSlotMachine::UpdateIconsFishEye() {
    const Placement toFrame = framePlace->ToScreen().Inverse();
    for (const Icon* const icon : icons) {
        const float place = (toFrame * icon->Area().ScreenPosition()).x / framePlace->Size().x;
        const float bulge = (1 - std::cos(2 * std::numbers::pi_v<float> * std::clamp(place, 0.0f, 1.0f))) / 2;
        const float scale = (iconFocusedScale - 1) * std::pow(bulge, iconFocusedSlope) + 1;
        icon->Object().SetLocalScale({scale, scale, 1});
    }
}

void TraitsChangeSlotMachine::Celebrate() {
    Korvane::Helpers::Show(winner, true);
    for (int i = 0; i < int(icons.size()); i++) {
        const float scale = i == focused ? iconFocusedScale * CelebrationScale : 0;
        Tween tween = Tween::Scale(icons[size_t(i)]->Object(), {scale, scale, 1}, GoldenInvSq);
        if (i == focused)
            tween.SetEase(Core::EaseSpline::JumpAndReturn).OnComplete(this, &TraitsChangeSlotMachine::Hide);
        else
            tween.SetEase(Ease::InBack);
    }
}

void TraitsChangeSlotMachine::Hide() {
    Object().Get<UnitOverlayElement>()->IsVisible().Set(false);
}

void TraitsChangeSlotMachine::Describe(Description<TraitsChangeSlotMachine>& d) {
    using Self = TraitsChangeSlotMachine;
    d.Bases<Component>();
    d.Authored<&Self::traits, &Self::framePlace, &Self::iconsPlace, &Self::iconsLayout, &Self::winner,
               &Self::loopsCount, &Self::loopingDuration, &Self::lastLoopDurationRate, &Self::iconFocusedScale,
               &Self::iconFocusedSlope>();
    d.Injected(&Self::profilesInfo, &Self::profile);
}

} // namespace Game::UI
