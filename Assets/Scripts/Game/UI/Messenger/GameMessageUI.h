// One toast. It opens a gap among the others, fades in, stays a while and goes the same way.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class CanvasGroup;
class Graphic;
class Icon;
class Text;
} // namespace Engine
namespace Game::Data {
class GameMessage;
}

namespace Game::UI {

class GameMessageUI : public Engine::Component {
public:
    void Show(const Data::GameMessage& message);
    void Hide() { Object().Destroy(); }

    static void Describe(Engine::Description<GameMessageUI>& d);

private:
    void Fill(const Data::GameMessage& message);

    Engine::Ref<Engine::CanvasGroup> group; // without one it is just there, and gone
    Engine::Ref<Engine::Graphic> background, iconBackground;
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::Text> titleLabel, messageLabel;
};

} // namespace Game::UI
