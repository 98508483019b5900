// The small mark on a button that calls the player: something there is new. It appears when the number of things that
// wait rises, stays while there are any, and goes when the player has looked.
//
// A badge of its own kind watches something in OnStart, after its base's, and reports the number to SetMissed.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Graphic;
class Rectangle;
} // namespace Engine
namespace Game::Data {
class StyleInfo;
}

namespace Game::UI {

class Badge : public Engine::Component {
public:
    // How many things wait for the player.
    void SetMissed(int count);
    void SetMissed(bool anyMissed) { SetMissed(anyMissed ? 1 : 0); }
    // The player has seen them. It shows again when there are more.
    void Obsolete();

    void UpdateState(bool animated) { UpdateState(IsShown(), animated); }
    // These only change what is seen.
    void UpdateState(bool show, bool animated);
    void AnimatedShow() { UpdateState(true, true); }
    void AnimatedHide() { UpdateState(false, true); }

    static void Describe(Engine::Description<Badge>& d);

protected:
    void OnStart() override { UpdateState(false); }

private:
    bool IsShown() const { return isNew && missCount > 0; }

    Engine::Ref<Engine::Rectangle> body; // grows and shrinks
    Engine::Ref<Engine::Graphic> icon;   // fades and turns
    const Data::StyleInfo* styleInfo = nullptr;
    bool isNew = false; // more than when the player last looked
    int missCount = 0;
};

} // namespace Game::UI
