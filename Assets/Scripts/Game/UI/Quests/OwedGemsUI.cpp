#include "Game/UI/Quests/OwedGemsUI.h"

#include "Core/Messenger/IMessageSender.h"
#include "Core/Modals/ModalsController.h"
#include "Core/Trade/MoneyKinds.h"
#include "Game/Controller/Quests/QuestsController.h"
#include "Game/Data/Messages/GameMessage.h"
#include "Game/UI/Bank/BankUI.h"
#include "Game/UI/Modals/Stage.h"
#include "Game/UI/Rewards/RewardUIEffects.h"
#include "engine/runtime/FrameLoop.h"

namespace Game::UI {

void OwedGemsUI::OnStart() {
    quests->OwedGems().Watch(this, [this](int gems) {
        paying.Cancel(); // he has them already when the festival has just ended
        if (gems > 0)
            PayAsync(paying.Restart()).Forget();
    });
}

// Nobody speaks, no window is open, and what the resort has earned has flown to its counter.
bool OwedGemsUI::IsSeen() const {
    return stage->IsFree() && modals->Stack().size() == 1 && !bankUI->IsOpening() && !effects->IsAnyFlying();
}

// A window that follows another one needs a moment to open.
Engine::Task<> OwedGemsUI::PayAsync(Engine::CancellationToken) {
    do {
        co_await Engine::Until([this] { return IsSeen(); });
        co_await Engine::Delay(1);
    } while (!IsSeen());
    message->amount = quests->PayOwedGems();
    messenger->Send(*message);
    effects->Spawn(std::string(Core::MoneyHard::CurrencyName), message->amount);
}

void OwedGemsUI::Describe(Engine::Description<OwedGemsUI>& d) {
    d.Bases<Component>();
    d.Authored<&OwedGemsUI::message>();
    d.Injected(&OwedGemsUI::quests, &OwedGemsUI::modals, &OwedGemsUI::stage, &OwedGemsUI::bankUI, &OwedGemsUI::effects,
               &OwedGemsUI::messenger);
}

} // namespace Game::UI
