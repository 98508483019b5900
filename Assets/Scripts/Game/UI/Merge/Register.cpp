#include "Game/UI/Merge/MergableCell.h"
#include "Game/UI/Merge/MergableView.h"
#include "Game/UI/Merge/MergeEnergy.h"
#include "Game/UI/Merge/MergeModal.h"
#include "Game/UI/Merge/MergeQuestsUI.h"
#include "Game/UI/Merge/MergeReceiptModal.h"
#include "Game/UI/Merge/MergeTraderUI.h"

namespace Game::UI {

void RegisterMerge() {
    Engine::Class::Register<MergeModal, MergableCell, MergableView, MergeQuestsUI, MergableQuestUI, MergeTraderUI,
                            MergeReceiptModal, MergeEnergyModal, MergeEnergyTimer>();
}

} // namespace Game::UI
