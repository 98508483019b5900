#include "Game/UI/Modals/SavingUI.h"

#include "Core/Modals/ModalsController.h"
#include "Game/UI/Modals/SavingModal.h"
#include "packages/persistence/Storage.h"

namespace Game::UI {

using Error = Korvane::Persistence::Distributor::Error;

Engine::Task<> SavingUI::TellAll() {
    co_await Engine::NextFrame(Engine::Phase::Update, 3); // the HUD has to be there first
    for (auto& trouble = storage->Trouble();;) {
        if (trouble != Error::None) {
            modals->Show<SavingModal>()->Tell(trouble);
            trouble.Set(Error::None);
        }
        co_await trouble.NextChange();
    }
}

void SavingUI::Describe(Engine::Description<SavingUI>& d) {
    d.Bases<Component>();
    d.Injected(&SavingUI::modals, &SavingUI::storage);
}

} // namespace Game::UI
