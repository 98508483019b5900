// "merge": the first visit to the box of lost things. Two socks, one glove, and somebody is happy.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/UI/Tutorial/PointingScenario.h"

namespace Game::Controller {
class GiftController;
class MergeController;
} // namespace Game::Controller

namespace Game::UI {
class BankUI;
class MergableCell;
class MergeModal;
} // namespace Game::UI

namespace Game::UI::Tutorial {

class Merge final : public PointingScenario {
public:
    std::string ScenarioName() const override { return "merge"; }

    // "moduleId": what the box comes with; "mergeFingerPrefab": a hand that drags; "newCurrencyPath": the counter of
    // the points, which isn't seen before.
    static void Describe(Engine::Description<Merge>& d);

protected:
    void Prepare() override;
    Engine::Task<> WaitForStartAsync() override { co_return; }
    bool CanBegin() const override;
    Engine::Task<> ExecuteAsync() override;
    void CleanUp() override;

private:
    Engine::Task<> RummageAsync();
    // Whether the player could do what the quest asks for.
    Engine::Task<bool> MergeAsync();
    Engine::Task<bool> CollectAsync() const;
    Engine::Task<> RevealPointsAsync();
    // Shows how one is dragged onto the other, again and again.
    Engine::Task<> DragAsync(Engine::Ref<Finger> hand, Engine::Ref<MergableCell> from, Engine::Ref<MergableCell> to,
                             Engine::CancellationToken) const;
    void SetCellsEnabled(bool areEnabled) const;

    Data::ModuleId* moduleId = nullptr;
    Engine::Template mergeFingerPrefab;
    std::string newCurrencyPath;
    // Injected.
    BankUI* bankUI = nullptr;
    Controller::GiftController* gift = nullptr;
    Controller::MergeController* merge = nullptr;

    Engine::Ref<MergeModal> mergeModal;
};

} // namespace Game::UI::Tutorial
