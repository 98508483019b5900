#include "Game/UI/Profiles/TraitActivityIndicator.h"

#include "Core/SceneTools/EaseSpline.h"
#include "Game/Controller/Profiles/TraitController.h"
#include "Game/View/Profiles/ProfileResolvers.h"
#include "Game/View/Units/UnitAnimatorController.h"
#include "Game/View/Units/UnitView.h"
#include "engine/canvas/Graphic.h"
#include "engine/scene/Tween.h"
#include "packages/helpers/Utils/Const.h"

namespace Game::UI {

using Engine::Graphic;

void TraitActivityIndicator::OnCreate() {
    if (auto* const change = dynamic_cast<Controller::ChangeTraitController*>(trait.Get())) {
        change->OnChanged.AddListener(this, &TraitActivityIndicator::IndicateFinite);
        return;
    }
    if (auto* const animator = unitView->Object().GetInChildren<View::UnitAnimatorController>(true))
        animator->OnActionAnimationChanged.AddListener(this, &TraitActivityIndicator::IndicateTraitAnimation,
                                                       animator->AnimationClip(), animator->ActionResolver());
}

void TraitActivityIndicator::IndicateTraitAnimation(Engine::AnimationClip*, const View::IAnimationResolver* resolver) {
    Engine::Tween::KillAll(this);
    Rest();
    const Data::ITraitInfo* const info = trait ? trait->Info() : nullptr;
    if (!resolver || !info)
        return;
    const auto* const cause = resolver->IsCaused<View::ITraitResolver>();
    const auto* const wish = resolver->IsCaused<View::IIntentResolver>();
    const auto* const periodic = dynamic_cast<const Data::PeriodicIntentTraitInfo*>(info);
    if ((cause && cause->TraitId() == info->Id()) || (wish && periodic && wish->IntentId() == periodic->IntentId()))
        Tween(true);
}

void TraitActivityIndicator::Tween(bool repeat) {
    const auto swing = [&](Engine::Tween tween) {
        tween.SetEase(Core::EaseSpline::SineLoop).SetLoops(repeat ? Engine::Tween::Endless : 1).SetOwner(this);
    };
    if (rotatePlace)
        swing(Engine::Tween::Turn(*rotatePlace, Engine::Quaternion::About({0, 0, 1}, rotateTarget), rotatePeriod));
    if (scalePlace)
        swing(Engine::Tween::Scale(*scalePlace, {scaleTarget, scaleTarget, 1}, scalePeriod));
    if (scaleInversePlace)
        swing(Engine::Tween::Scale(*scaleInversePlace, {1 / scaleTarget, 1 / scaleTarget, 1}, scalePeriod));
    if (fadeGraphics)
        swing(Engine::Tween::To(fadeGraphics.Get(), &Graphic::GetAlpha, &Graphic::SetAlpha,
                                Korvane::Helpers::Const::GoldenInv, fadePeriod));
}

void TraitActivityIndicator::Rest() {
    for (const auto& place : {scalePlace, scaleInversePlace})
        if (place)
            place->SetLocalScale({1, 1, 1});
    if (rotatePlace)
        rotatePlace->SetLocalRotation({});
    if (fadeGraphics)
        fadeGraphics->SetAlpha(1);
}

void TraitActivityIndicator::Describe(Engine::Description<TraitActivityIndicator>& d) {
    using Self = TraitActivityIndicator;
    d.Bases<Component>();
    d.Authored<&Self::scalePlace, &Self::scaleInversePlace, &Self::scaleTarget, &Self::scalePeriod, &Self::rotatePlace,
               &Self::rotateTarget, &Self::rotatePeriod, &Self::fadeGraphics, &Self::fadePeriod>();
    d.Injected(&Self::trait, &Self::unitView);
}

} // namespace Game::UI
