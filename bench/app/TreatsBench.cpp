// What it costs to open the shop, the wardrobe and a full box of lost things, and to drag and merge what lies there.
#include "Game/Controller/Merge/MergeController.h"
#include "Game/Data/StoreCategory.h"
#include "Game/UI/Merge/MergableCell.h"
#include "Game/UI/Merge/MergeModal.h"
#include "Game/UI/Shop/ShopModal.h"
#include "Game/UI/Skins/SkinsModal.h"
#include "bench/app/City.h"
#include "engine/canvas/Rectangle.h"

#include <malloc.h>

using namespace Engine;
using namespace Game;

namespace {

// Times how three windows open, how a thing is dragged across the merge window, and how two things
// merge without any window. FillBox puts the same 30 things in the same places before the windows
// are opened or dragged in, so runs can be compared. All work in a city without people, whose
// doings would otherwise mix into the times.
constexpr int Cells = 30;

Core::ModalsController& Modals() {
    return Screens().Get<Core::ModalsController>();
}

void FillBox() {
    auto& things = City::Logic<Controller::MergablesManager>();
    for (Controller::MergableController* const thing : things.All())
        things.Remove(*thing);
    // Five columns and six rows are filled without a gap. For i = 7 that is the kind at index 1,
    // with 2 as the second argument, at column 2 of row 1.
    for (int i = 0; i < Cells; i++)
        things.Add(*Data::MergableIds::All()[size_t(i) % 3], 1 + i % 2).State().SetPosition({i % 5, i / 5});
}

// The frame in which the window comes, without the picture.
template <class TWindow>
void Open(benchmark::State& state) {
    City city(0);
    FillBox();
    for (auto _ : state) {
        Modals().Show<TWindow>();
        city.game.Loop().Step(Frame);
        state.PauseTiming();
        // Closing and a second of play stay out of the time, so that the next Show starts with the
        // window gone.
        Modals().StackTop()->Hide();
        city.Play(1);
        state.ResumeTiming();
    }
}
BENCHMARK(Open<UI::ShopModal>)->Iterations(50)->Unit(benchmark::kMillisecond);
BENCHMARK(Open<UI::SkinsModal>)->Iterations(50)->Unit(benchmark::kMillisecond);
BENCHMARK(Open<UI::MergeModal>)->Iterations(50)->Unit(benchmark::kMillisecond);

void Drag(benchmark::State& state) {
    City city(0);
    FillBox();
    auto& box = *Modals().Show<UI::MergeModal>();
    city.Play(1);
    const auto cells = box.Cells();
    const auto touchOn = [&](size_t cell) {
        // What is pressed stays the first cell for the whole drag; only the cell under the finger
        // and the position change.
        Touch touch;
        touch.pressed = &cells[0]->Object();
        touch.over = &cells[cell]->Object();
        touch.position = cells[cell]->Object().Get<Rectangle>()->ScreenBounds().Center();
        return touch;
    };
    box.OnDragBegin(touchOn(0));
    // Raised before use, so the first drag goes to cell 1, and after cell 29 it comes back to 0.
    size_t cell = 0;
    for (auto _ : state)
        box.OnDrag(touchOn(++cell % Cells));
    // Ends above the cell where it began.
    box.OnDragEnd(touchOn(0));
}
BENCHMARK(Drag)->Unit(benchmark::kMicrosecond);

// "kept" bytes stay behind.
void Merge(benchmark::State& state) {
    City city(0);
    auto& things = City::Logic<Controller::MergablesManager>();
    auto& merge = City::Logic<Controller::MergeController>();
    Data::MergableId& kind = *Data::MergableIds::All()[0];
    // Two equal things go in and the merged one is taken out again, so the box is as full
    // afterwards as before.
    const auto mergeOnce = [&] { things.Remove(merge.Merge(things.Add(kind, 1), things.Add(kind, 1))); };
    // Once before the first reading, so that what the first merge sets up for good isn't taken for
    // a leak.
    mergeOnce();
    city.Play(1);
    // uordblks is the number of bytes malloc has handed out and not got back.
    const auto before = double(mallinfo2().uordblks);
    for (auto _ : state)
        mergeOnce();
    city.Play(1);
    // The sum over all 1000 merges: 16000 would mean 16 bytes left by each.
    state.counters["kept"] = double(mallinfo2().uordblks) - before;
}
BENCHMARK(Merge)->Iterations(1000)->Unit(benchmark::kMicrosecond);

} // namespace
