// How a skin shows itself on a card or in a window: somebody wears it. One that isn't found yet keeps its secret.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Engine {
class Shape;
}
namespace Game::Data {
class SkinInfo;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class SkinUI final : public Engine::Component {
public:
    void Show(const Data::SkinInfo& skin, bool isUnlocked);

    // "icon": where the bust stands; "rarityTag", "background": boxes that take the rarity's colour; "lockedIcon",
    // "lockedString", "lockedDescription", "earnedDescription": what a secret shows instead; the last one for those
    // that must be earned. All but the icon may be left out.
    static void Describe(Engine::Description<SkinUI>& d);

private:
    Engine::Ref<Engine::SceneObject> icon, locked;
    Engine::Template lockedIcon;
    Engine::Ref<Engine::Shape> rarityTag, background;
    Engine::Ref<Korvane::Localization::LocalizeText> rarityName, groupTitle, title, description;
    std::string lockedString, lockedDescription, earnedDescription;
};

} // namespace Game::UI
