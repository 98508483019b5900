#include "Game/UI/Merge/MergeReceiptModal.h"

#include "Game/Data/Merge/Mergable.h"
#include "Game/UI/Merge/MergableCell.h"
#include "engine/canvas/Icon.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void MergeReceiptModal::OnStart() {
    const Data::MergableId& kind = *mergable->id;
    icon->SetName(kind.Get(mergable->level));
    title->SetID(kind.LevelKey(mergable->level));
    description->SetID(kind.LevelDescriptionKey(mergable->level));

    int level = 1;
    for (MergableCell* const cell : levelsPlace->GetAllInChildren<MergableCell>()) {
        if (kind.HasLevel(level))
            cell->Set(&kind, level, true, false, level == mergable->level, false);
        else
            cell->Object().SetActive(false);
        level++;
    }
}

void MergeReceiptModal::Describe(Engine::Description<MergeReceiptModal>& d) {
    d.Bases<Component>();
    d.Authored<&MergeReceiptModal::icon, &MergeReceiptModal::title, &MergeReceiptModal::description,
               &MergeReceiptModal::levelsPlace>();
    d.Injected(&MergeReceiptModal::mergable);
}

} // namespace Game::UI
