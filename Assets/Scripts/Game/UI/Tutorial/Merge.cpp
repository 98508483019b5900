#include "Game/UI/Tutorial/Merge.h"

#include "Core/Trade/TradeButton.h"
#include "Game/Controller/Boosts/GiftController.h"
#include "Game/Controller/Merge/MergeController.h"
#include "Game/UI/Bank/BankUI.h"
#include "Game/UI/Merge/MergableCell.h"
#include "Game/UI/Merge/MergeModal.h"
#include "Game/UI/Merge/MergeQuestsUI.h"
#include "Game/UI/Merge/MergeTraderUI.h"
#include "Game/UI/Tutorial/FreeOfCharge.h"
#include "Game/UI/Tutorial/Undisturbed.h"
#include "Game/View/Locations/LocationView.h"
#include "engine/canvas/Selectable.h"
#include "engine/scene/Tween.h"

#include <algorithm>

namespace Game::UI::Tutorial {

using namespace Engine;

void Merge::Prepare() {
    if (!locationView->TryGet(Data::ModuleDescriptor(moduleId, 0)))
        ScenarioCancel(); // such a place has no box
    Hide(FindOnHUD(newCurrencyPath));
}

// Only the box is open, and there is room in it.
bool Merge::CanBegin() const {
    const Core::CanvasModal* const top = modals->StackTop();
    const MergeModal* const box = top && modals->Stack().size() == 2 ? top->Object().Get<MergeModal>() : nullptr;
    return box && top->IsInteractable() && box->SpawnButton()->IsInteractable();
}

Task<> Merge::ExecuteAsync() {
    const Undisturbed undisturbed(*bankUI, *gift);
    mergeModal = FindOpen<MergeModal>();
    HideOnHUD(hudHidePaths);
    // The back key closes it: then the lesson comes again after the next start.
    const Ref<Core::CanvasModal> window = mergeModal->Object().Get<Core::CanvasModal>();
    SetCellsEnabled(false);
    if (const auto* const trader = mergeModal->Object().GetInChildren<MergeTraderUI>())
        trader->Object().SetActive(false);
    for (Button* const button : mergeModal->Object().GetAllInChildren<Button>())
        Disable(&button->Object());
    co_await RummageAsync();
    const bool isMerged = co_await MergeAsync();
    if (!isMerged)
        co_return; // the player goes on by himself
    const bool isCollected = co_await CollectAsync();
    if (!isCollected)
        co_return;
    if (window)
        window->Hide();
    co_await RevealPointsAsync();
}

Task<> Merge::RummageAsync() {
    Core::TradeButton& spawn = *mergeModal->SpawnButton();
    spawn.Button()->SetInteractable(true);
    {
        const FreeOfCharge free(spawn);
        const Passing<Finger> finger = PointAtButton(spawn.Object());
        co_await spawn.OnTraded.Next();
    }
    spawn.Button()->SetEnabled(false); // the board makes it usable again and again
}

Task<bool> Merge::MergeAsync() {
    if (merge->ActiveQuests().size() != 1)
        co_return false;
    const Ref<Controller::MergableQuestController> quest = merge->ActiveQuests().front();
    const Data::Mergable wanted = quest->Mergable();
    const auto isHalf = [&](const MergableCell* cell) {
        const Controller::MergableController* const item = cell->Item();
        return item && &item->Kind() == wanted.id && item->State().Level() == wanted.level - 1;
    };
    const auto cells = mergeModal->Cells();
    const auto from =
        std::ranges::find_if(cells, [&](const MergableCell* cell) { return isHalf(cell) && cell->CanMove(); });
    const auto to = std::ranges::find_if(
        cells, [&](const MergableCell* cell) { return isHalf(cell) && from != cells.end() && cell != *from; });
    if (quest->Completed())
        co_return true;
    if (from == cells.end() || to == cells.end())
        co_return false;
    const Passing<Finger> hand(mergeFingerPrefab.Make(mergeModal->Object()).Get<Finger>());
    CancellationSource dragging;
    DragAsync(&*hand, *from, *to, dragging.Restart()).Forget();
    (*from)->Enable(true);
    (*to)->Enable(true);
    co_await Until([&] { return !mergeModal || !quest || quest->Completed(); });
    if (!mergeModal)
        ScenarioCancel();
    co_await NextFrame();
    SetCellsEnabled(false);
    co_return bool(quest);
}

Task<> Merge::DragAsync(Ref<Finger> hand, Ref<MergableCell> from, Ref<MergableCell> to, CancellationToken) const {
    const auto placeOf = [](const MergableCell& cell) {
        return cell.Object().Get<Rectangle>()->ScreenBounds().Center();
    };
    while (hand && from && to) {
        SceneObject& object = hand->Object();
        Rectangle& area = *object.Get<Rectangle>();
        area.SetScreenPosition(placeOf(*from));
        object.SetLocalScale({});
        Tween::Scale(object, {1, 1, 1}, 1).SetEase(Ease::InExpo);
        co_await Delay(1);
        if (!hand || !to)
            co_return;
        Tween::To(&area, &Rectangle::ScreenPosition, &Rectangle::SetScreenPosition, placeOf(*to), 1);
        co_await Delay(1);
        if (!hand)
            co_return;
        Tween::Scale(object, {}, 0.5);
        co_await Delay(0.5);
    }
}

Task<bool> Merge::CollectAsync() const {
    const auto* const quests = mergeModal ? mergeModal->Object().GetInChildren<MergeQuestsUI>() : nullptr;
    Core::TradeButton* const reward = quests ? quests->RewardButton() : nullptr;
    if (!reward || !reward->IsInteractable())
        co_return false;
    reward->Button()->SetInteractable(true);
    const Passing<Finger> finger = PointAt(reward->Object(), -25);
    finger->Anhor({0.7f, 0.22f}); // it stands at the edge of the screen
    co_await reward->OnTraded.Next();
    co_await Delay(0.5);
    co_return true;
}

Task<> Merge::RevealPointsAsync() {
    const Passing<AreaModal> area(modals->Show<AreaModal>());
    co_await Delay(1);
    if (SceneObject* const points = FindOnHUD(newCurrencyPath)) {
        Show(points);
        co_await NextFrame();
        Tween::Punch(points, &SceneObject::LocalScale, &SceneObject::SetLocalScale, {0.15f, 0.15f, 0}, 1);
    }
    co_await Delay(1);
}

void Merge::SetCellsEnabled(bool areEnabled) const {
    for (MergableCell* const cell : mergeModal->Cells())
        cell->Enable(areEnabled);
}

// The window may be open still.
void Merge::CleanUp() {
    ShowAll();
    EnableAll();
    if (!mergeModal)
        return;
    SetCellsEnabled(true);
    mergeModal->SpawnButton()->Button()->SetEnabled(true);
    if (const auto* const trader = mergeModal->Object().GetInChildren<MergeTraderUI>(true))
        trader->Object().SetActive(true);
}

void Merge::Describe(Description<Merge>& d) {
    d.Bases<PointingScenario>();
    d.Authored<&Merge::moduleId, &Merge::mergeFingerPrefab, &Merge::newCurrencyPath>();
    d.Injected(&Merge::bankUI, &Merge::gift, &Merge::merge);
}

} // namespace Game::UI::Tutorial
