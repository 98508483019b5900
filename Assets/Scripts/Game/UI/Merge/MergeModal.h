// The merge board: a box of lost things. The player rummages for more, drags equal ones onto each other, and looks at
// what he taps.
#pragma once

#include "engine/canvas/Pointers.h"
#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <map>
#include <vector>

namespace Core {
class AudioController;
class TradeButton;
} // namespace Core
namespace Engine {
class Sound;
}
namespace Game::Controller {
class MergableController;
class MergablesManager;
class MergeController;
} // namespace Game::Controller
namespace Game::Data {
class MergableId;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class MergableCell;

class MergeModal final : public Engine::Component, public Engine::PointerListener {
public:
    MergeModal() : PointerListener(Engine::PointerKind::Drag) {}

    Core::TradeButton* SpawnButton() const { return spawnButton.Get(); }
    Korvane::Helpers::IReadOnlyReactive<MergableCell*>& SelectedCell() { return selectedCell; }
    // In the order of the board.
    std::vector<MergableCell*> Cells() const;
    // Takes what lies in a cell off the board.
    void Remove(MergableCell& cell);

    void OnDragBegin(const Engine::Touch& touch) override;
    void OnDrag(const Engine::Touch& touch) override;
    void OnDragEnd(const Engine::Touch& touch) override;

    // "gridCount": columns and rows; "cumulativeProbability": how often rummaging finds something of at most level
    // 1, 2 ...
    static void Describe(Engine::Description<MergeModal>& d);

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;

private:
    void SpawnRandom();
    int RandomLevel() const;
    void Spawn(Data::MergableId& kind, int level);
    void Place(MergableCell& cell, Controller::MergableController& item);
    void RemoveQuested();
    void UpdateSpawnable();
    void Select(MergableCell* cell);
    void Unselect();
    // Lights up where the dragged item could be merged.
    void HintAll(const Controller::MergableController* dragged);

    Engine::Vector2Int gridCount{5, 6};
    Engine::Ref<Core::TradeButton> spawnButton;
    Engine::Ref<Korvane::Localization::LocalizeText> spawnLabel;
    std::vector<float> cumulativeProbability{1};
    Engine::Sound* mergeSound = nullptr;
    // Injected.
    Controller::MergablesManager* manager = nullptr;
    Controller::MergeController* merge = nullptr;
    Core::AudioController* audio = nullptr;

    std::map<Engine::Vector2Int, MergableCell*> gridCells;
    std::vector<MergableCell*> cells;
    Korvane::Helpers::ReactiveValue<MergableCell*> selectedCell;
    MergableCell *dragCell = nullptr, *targetCell = nullptr;
    int dragPointer = 0;
};

} // namespace Game::UI
