#include "Game/UI/Tutorial/BattleDuring.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Battles/BattlesController.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/scene/Scene.h"

namespace Game::UI::Tutorial {

using namespace Engine;

Task<> BattleDuring::WaitForStartAsync() {
    battle = co_await battles->OnBattleStarted.Next();
}

Task<> BattleDuring::ExecuteAsync() {
    co_await NextFrame(Phase::Update, 5);
    if (!battleFrame)
        battleFrame = &battleFramePrefab.Make(HUD()->Object().GetScene().Root(), container);
    co_await Until([this] { return !battle || battle->HasOutcome(); });
}

void BattleDuring::CleanUp() {
    if (battleFrame)
        battleFrame->Destroy();
}

void BattleDuring::Describe(Description<BattleDuring>& d) {
    d.Bases<Scenario>();
    d.Authored<&BattleDuring::battleFramePrefab>();
    d.Injected(&BattleDuring::container);
}

} // namespace Game::UI::Tutorial
