#include "Game/UI/Bank/BankUI.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Bank/BankController.h"
#include "Game/UI/Bank/BankModal.h"
#include "Game/UI/Modals/Stage.h"

namespace Game::UI {

void BankUI::OnEnable() {
    hadAny = wasVerified = false;
    bank->Reward().Watch(this, &BankUI::SetReward);
}

void BankUI::SetReward(const Controller::BankReward& reward) {
    const bool isVerified = reward.absence.isVerified;
    const bool isNews = reward.IsAny() && (!hadAny || (!wasVerified && isVerified));
    hadAny = reward.IsAny();
    wasVerified = isVerified;
    if (isNews)
        showing = ShowModalAsync(opening.Restart());
}

// The HUD has to be there first, and nothing else: a lesson may end in a window that the player has just begun to use.
Engine::Task<> BankUI::ShowModalAsync(Engine::CancellationToken) {
    co_await Engine::NextFrame(Engine::Phase::Update, 2);
    co_await Engine::Until([this] { return stage->IsFree() && modals->Stack().size() <= 1; });
    if (!bank->Reward().Value().IsAny())
        co_return; // collected there
    bankModal = modals->Show<BankModal>();
    co_await Engine::NextFrame(); // now it covers the HUD
}

void BankUI::OnDisable() {
    if (bank)
        bank->Reward().OnChanged.RemoveListeners(this);
    opening.Cancel();
    if (BankModal* const open = std::exchange(bankModal, nullptr).Get())
        open->CloseUnpaid();
}

void BankUI::Describe(Engine::Description<BankUI>& d) {
    d.Bases<Component>();
    d.Injected(&BankUI::bank, &BankUI::modals, &BankUI::stage);
}

} // namespace Game::UI
