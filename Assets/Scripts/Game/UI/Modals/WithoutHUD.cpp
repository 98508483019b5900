#include "Game/UI/Modals/WithoutHUD.h"

#include "Core/Modals/ModalsController.h"
#include "Core/UI/Layout/WorldAnchor.h"
#include "Game/Data/StyleInfo.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/ModelView.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Tween.h"

namespace Game::UI {

using namespace Engine;

// Names, prices and counts are part of the interface; what invites to build may be a model.
static void ShowSigns(bool areShown) {
    for (auto* const sign : Scenes::Current().FindAll<Core::WorldAnchor>(true))
        if (auto* const canvas = sign->Object().GetInParents<Canvas>())
            canvas->SetEnabled(areShown);
    for (auto* const model : Scenes::Current().FindAll<ModelView>(true))
        if (model->Object().tag == "Sign")
            model->SetEnabled(areShown);
}

void WithoutHUD::OnStart() {
    hudModal = &modals->Stack().front()->Object();
    hudModal->SetActive(false);
    ShowSigns(false);
}

void WithoutHUD::OnDestroy() {
    if (Scenes::Current().FindFirst<WithoutHUD>())
        return; // another one is still open
    ShowSigns(true);
    if (!hudModal)
        return;
    hudModal->SetActive(true);
    // Not at once: a lesson that follows takes it away again, and it would flash.
    auto& group = hudModal->GetOrAdd<CanvasGroup>();
    group.alpha = 0;
    Tween::KillAll(&group);
    Tween::To(&group, &CanvasGroup::alpha, 1, styleInfo->durationShow).SetEase(Ease::InQuad).SetUnscaled();
}

void WithoutHUD::Describe(Description<WithoutHUD>& d) {
    d.Bases<Component>();
    d.Injected(&WithoutHUD::modals, &WithoutHUD::styleInfo);
}

} // namespace Game::UI
