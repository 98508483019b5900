#include "Game/UI/Skins/ChestPopupModal.h"
#include "Game/UI/Skins/SkinModal.h"
#include "Game/UI/Skins/SkinUI.h"
#include "Game/UI/Skins/SkinsModal.h"
#include "Game/UI/Skins/UnlockSkinBadge.h"
#include "engine/scene/Operations.h"

namespace Game::UI {

using Engine::Class;

void RegisterSkins() {
    Class::Register<ChestLotUI, ChestPopupModal, NewSkinPopupModal, SkinCardUI, SkinModal, SkinsGroupUI, SkinsModal,
                    SkinUI, UnlockSkinBadge>();
    Engine::Operations::Register("NextSkin", &SkinModal::NextSkin);
}

} // namespace Game::UI
