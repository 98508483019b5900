#include "Game/View/Units/SkinView.h"

#include "Game/Controller/Skins/SkinsController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/View/Units/OutfitByAnimation.h"
#include "Game/View/Units/UnitView.h"

namespace Game::View {

void SkinView::OnStart() {
    const auto* const model = Object().Get<Engine::ModelView>();
    const auto* const unit = Object().GetInParents<UnitView>();
    if (!skins || !model || !unit)
        return;
    group = unit->Unit().Info().Group();
    bare = model->Model();
    if (skins->TryGetGroupSkin(*group))
        UpdateSkin();
    const auto onChange = [this](const std::shared_ptr<Data::SkinInfo>& skin) {
        if (skin->group == group)
            UpdateSkin();
    };
    skins->OnSelectedSkin.AddListener(this, onChange);
    skins->OnDeselectedSkin.AddListener(this, onChange);
}

void SkinView::UpdateSkin() {
    const auto dress = [this](Engine::ModelView& model) {
        model.SetModel(bare);
        if (const auto skin = skins->TryGetGroupSkin(*group))
            for (const auto& [slot, value] : skin->slots)
                model.SetSlot(slot, value);
    };
    if (auto* const outfit = Object().Get<OutfitByAnimation>())
        outfit->ChangeUsual(dress);
    else
        dress(*Object().Get<Engine::ModelView>());
}

void SkinView::Describe(Engine::Description<SkinView>& d) {
    d.Bases<Component>();
    d.Injected(&SkinView::skins, false);
}

} // namespace Game::View
