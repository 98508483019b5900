#include "Game/UI/Skins/UnlockSkinBadge.h"

#include "Game/Controller/Skins/SkinsController.h"
#include "engine/canvas/Selectable.h"

namespace Game::UI {

void UnlockSkinBadge::OnStart() {
    Badge::OnStart();
    SetMissed(skins->HasUnseenSkin());
    skins->OnUnlockedSkin.AddListener(this, [this] { SetMissed(true); });
    skins->OnSelectedSkin.AddListener(this, [this] { SetMissed(false); });
    button->OnClick.AddListener(this, [this] { SetMissed(false); });
}

void UnlockSkinBadge::Describe(Engine::Description<UnlockSkinBadge>& d) {
    d.Bases<Badge>();
    d.Authored<&UnlockSkinBadge::button>();
    d.Injected(&UnlockSkinBadge::skins);
}

} // namespace Game::UI
