#include "Game/UI/Merge/MergeReceiptModal.h"

#include "Game/Data/Merge/Mergable.h"
#include "Game/UI/Merge/MergableCell.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/LayoutGroup.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

using Korvane::Helpers::GetChildOrClone;

void MergeReceiptModal::OnStart() {
    const Data::MergableId& kind = *mergable->id;
    icon->SetName(kind.Get(mergable->level));
    title->SetID(kind.LevelKey(mergable->level));
    description->SetID(kind.LevelDescriptionKey(mergable->level));

    std::vector<MergableCell*> cells;
    std::vector<Engine::Icon*> arrows;
    for (int index = 0; kind.HasLevel(index + 1); index++) {
        const int level = index + 1, row = index / levelsPlace->columns;
        GetChildOrClone(*levelsPlace, index, cells)->Set(&kind, level, true, false, level == mergable->level, false);
        if (index % levelsPlace->columns != 0)
            GetChildOrClone(*arrowsPlace, index - row - 1, arrows);
    }
}

void MergeReceiptModal::Describe(Engine::Description<MergeReceiptModal>& d) {
    d.Bases<Component>();
    d.Authored<&MergeReceiptModal::icon, &MergeReceiptModal::title, &MergeReceiptModal::description,
               &MergeReceiptModal::levelsPlace, &MergeReceiptModal::arrowsPlace>();
    d.Injected(&MergeReceiptModal::mergable);
}

} // namespace Game::UI
