#include "Game/UI/Bank/BankButton.h"

#include "Core/Modals/ModalsController.h"
#include "Game/Controller/Bank/BankController.h"
#include "Game/UI/Bank/BankModal.h"
#include "engine/canvas/Selectable.h"

namespace Game::UI {

void BankButton::OnStart() {
    auto* const button = Object().Get<Engine::Button>();
    if (!button)
        return;
    button->OnClick.AddListener(this, [this] { modals->Show<BankModal>(); });
    bank->Reward().Watch(this, &BankButton::SetReward);
}

void BankButton::SetReward(const Controller::BankReward& reward) {
    Object().SetActive(reward.IsAny() && !reward.absence.isVerified);
}

void BankButton::Describe(Engine::Description<BankButton>& d) {
    d.Bases<Component>();
    d.Injected(&BankButton::bank, &BankButton::modals);
}

} // namespace Game::UI
