#include "Game/UI/Quests/QuestChestUI.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/UI/Quests/QuestChestModal.h"
#include "engine/canvas/Selectable.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"

namespace Game::UI {

using Engine::Rectangle;
using Engine::Tween;

void QuestChestUI::OnStart() {
    chest = quests->Info().TryGet(chestId);
    if (!chest)
        return Object().SetActive(false);
    closedLook = &chest->closed.Make(icon->Object());
    openedLook = &chest->opened.Make(icon->Object());
    button->OnClick.AddListener(this, [this] { modals->Show<QuestChestModal>(chest); });
    quests->OnChestArchived.AddListener(this, &QuestChestUI::UpdateAvailability);
    quests->OnQuestActivated.AddListener(this, &QuestChestUI::UpdateAvailability);
    if (auto* const dailyPoints = quests->DailyPoints())
        dailyPoints->OnChanged.AddListener(this, &QuestChestUI::UpdateAvailability);
    UpdateAvailability();
}

void QuestChestUI::UpdateAvailability() {
    const bool isOpened = quests->IsArchived(*chest);
    const bool isAvailable = quests->CanOpen(*chest);
    closedLook->SetActive(!isOpened);
    openedLook->SetActive(isOpened);
    button->SetInteractable(isAvailable);
    Call(isAvailable);
}

void QuestChestUI::Call(bool isCalling) {
    if (isCalling == shaking.IsRunning())
        return;
    if (!isCalling) {
        Korvane::Helpers::Show(rays, false);
        return shaking.Complete();
    }
    shaking = Tween::Sequence(icon.Get());
    shaking.AppendInterval(1)
        .AppendCall(this, [this] { Korvane::Helpers::Show(rays, true); })
        .Append(Tween::Shake(
            icon.Get(), [](Rectangle* chestPlace) { return chestPlace->anchoredPosition; },
            [](Rectangle* chestPlace, Engine::Vector2 place) { chestPlace->anchoredPosition = place; }, strength,
            duration, vibrato))
        .SetLoops(Tween::Endless);
}

void QuestChestUI::Describe(Engine::Description<QuestChestUI>& d) {
    d.Bases<Component>();
    d.Authored<&QuestChestUI::chestId, &QuestChestUI::icon, &QuestChestUI::rays, &QuestChestUI::button,
               &QuestChestUI::duration, &QuestChestUI::strength, &QuestChestUI::vibrato>();
    d.Injected(&QuestChestUI::quests, &QuestChestUI::modals);
}

} // namespace Game::UI
