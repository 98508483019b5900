#include "Game/View/Units/OutfitByAnimation.h"

#include "Game/View/Interactions/AnimatorControllerBase.h"

#include <algorithm>

namespace Game::View {

void OutfitByAnimation::OnCreate() {
    if (auto* const animator = Object().Get<AnimatorControllerBase>())
        animator->OnActionAnimationChanged.AddListener(
            this, [this](Engine::AnimationClip* clip, const IAnimationResolver*) { PutOn(clip); });
}

void OutfitByAnimation::PutOn(const Engine::AnimationClip* clip) {
    const auto found = std::ranges::find_if(
        outfits, [clip](const Outfit& outfit) { return clip && std::ranges::count(outfit.clips, clip); });
    Wear(found == outfits.end() ? nullptr : &*found);
}

void OutfitByAnimation::ChangeUsual(const std::function<void(Engine::ModelView&)>& change) {
    const Outfit* const now = worn;
    Wear(nullptr);
    change(*Object().Get<Engine::ModelView>());
    Wear(now);
}

void OutfitByAnimation::Wear(const Outfit* next) {
    auto* const model = Object().Get<Engine::ModelView>();
    if (next == worn || !model)
        return;
    if (worn)
        model->SetModel(usual);
    else
        usual = model->Model();
    worn = next;
    if (worn)
        for (const auto& [slot, value] : worn->slots)
            model->SetSlot(slot, value);
}

void OutfitByAnimation::Outfit::Describe(Engine::Description<Outfit>& d) {
    d.Authored<&Outfit::clips, &Outfit::slots>();
}

void OutfitByAnimation::Describe(Engine::Description<OutfitByAnimation>& d) {
    d.Bases<Component>();
    d.Authored<&OutfitByAnimation::outfits>();
}

} // namespace Game::View
