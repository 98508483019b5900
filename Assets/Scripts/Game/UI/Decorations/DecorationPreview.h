// What is tried on: its name, what unlocks it, and the button that keeps it.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Button;
class Icon;
} // namespace Engine
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class DecorationCard;

class DecorationPreview final : public Engine::Component {
public:
    Engine::Button& Button() const { return *button; }
    void Show(const DecorationCard& card);

    // "requiredLevel": its arguments are the module and the level; it is hidden for the card of no decoration.
    // "collectionIcon" and "collectionText" are seen for what belongs to a special collection; the icon may be left
    // out. "applied" and "locked" are seen in place of the button when it stands there already, and when it can't yet;
    // both may be left out.
    static void Describe(Engine::Description<DecorationPreview>& d);

private:
    Engine::Ref<Engine::Icon> icon, collectionIcon;
    Engine::Ref<Korvane::Localization::LocalizeText> title, requiredLevel, collectionText;
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::SceneObject> applied, locked;
};

} // namespace Game::UI
