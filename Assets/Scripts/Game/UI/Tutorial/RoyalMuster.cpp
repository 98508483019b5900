#include "Game/UI/Tutorial/RoyalMuster.h"

#include "Game/Controller/Muster/RoyalMusterController.h"
#include "Game/UI/Muster/MusterModal.h"
#include "Game/UI/Tutorial/Undisturbed.h"
#include "engine/canvas/Selectable.h"

namespace Game::UI::Tutorial {

using namespace Engine;

Task<> RoyalMuster::ExecuteAsync() {
    if (royalMuster->RecruitsCount() > 0)
        co_return; // some are marching already
    const Undisturbed undisturbed(*bankUI, *gift);
    const Ref<MusterModal> muster = co_await IntroduceAsync<MusterModal>();
    if (!muster)
        co_return;
    const Ref<Button> add = muster->AddButton();
    if (!add->IsActive() || !add->IsInteractable()) {
        co_await CloseAsync(muster->Object().Get<Core::CanvasModal>(), muster->CloseButton());
        co_return; // nobody could join today
    }
    const Passing<Finger> finger = PointAt(add->Object());
    bool hasJoined = false;
    const Trackable listening;
    add->OnClick.AddListener(&listening, [&hasJoined] { hasJoined = true; });
    co_await Until([&] { return hasJoined || !add; });
}

void RoyalMuster::Describe(Description<RoyalMuster>& d) {
    d.Bases<ModuleScenario>();
    d.Authored<&RoyalMuster::hudMusterButtonPath>();
    d.Injected(&RoyalMuster::royalMuster);
}

} // namespace Game::UI::Tutorial
