#include "Game/UI/Specializations/SpecializationButton.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Modules/ModuleState.h"
#include "Game/Data/Ids/SpecializationId.h"
#include "Game/UI/Specializations/SpecializationModal.h"
#include "Game/View/Modules/ModuleSpecializations.h"
#include "Game/View/Modules/ModuleView.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Selectable.h"

namespace Game::UI {

using Engine::SceneObject;
using Engine::Tween;

void SpecializationButton::OnStart() {
    Object().Get<Engine::Button>()->OnClick.AddListener(this, &SpecializationButton::Press);
    specializations->ModuleView()->State().specialization.Watch(this, &SpecializationButton::UpdateIcon);
    if (const View::ModuleView* const blocking = specializations->BlockingModule())
        blocking->State().IsOwned().Watch(this, [this](bool isOwned) { Object().SetActive(isOwned); });
}

void SpecializationButton::UpdateIcon(Data::SpecializationId* chosen) {
    const bool isNone = chosen == Data::SpecializationIds::None();
    icon->SetName(isNone ? defaultIcon : chosen->colorIcon);
    icon->SetColor(isNone ? defaultColor : Engine::Color());
    beckoning.Cancel();
    hop.Complete();
    if (glare && isNone)
        Beckon(beckoning.Restart()).Forget();
}

Engine::Task<> SpecializationButton::Beckon(Engine::CancellationToken) {
    co_await Engine::Delay(3);
    while (true) {
        const float way = 1 + glare->Size().x / Object().Get<Engine::Rectangle>()->Size().x;
        hop = Tween::Sequence(this);
        hop.Append(Tween::Punch(&icon->Object(), &SceneObject::LocalScale, &SceneObject::SetLocalScale,
                                {0.4f, 0.4f, 0.4f}, 1, 3, 0.3f)
                       .SetEase(Engine::Ease::OutQuad));
        hop.Join(Tween::Run(this, 1, [this, way](float t) {
                     glare->anchorMin = glare->anchorMax = {way * t, 0};
                 }).SetEase(Engine::Ease::InOutQuint));
        co_await hop.Finish();
    }
}

void SpecializationButton::Press() {
    beckoning.Cancel(); // the hop that has begun comes to its end
    if (const auto* const window = modals->Show<SpecializationModal>(specializations))
        window->Object().Get<Core::CanvasModal>()->OnHidden.AddListener(
            this, [this] { UpdateIcon(specializations->ModuleView()->State().specialization); });
}

void SpecializationButton::Describe(Engine::Description<SpecializationButton>& d) {
    d.Bases<Component>();
    d.Authored<&SpecializationButton::icon, &SpecializationButton::defaultIcon, &SpecializationButton::defaultColor,
               &SpecializationButton::glare>();
    d.Injected(&SpecializationButton::specializations, &SpecializationButton::modals);
}

} // namespace Game::UI
