// Draws a new trait before the player's eyes: a reel of icons runs behind a window, stops, and is gone.
#pragma once

#include "engine/scene/References.h"

#include <vector>

namespace Engine {
class Icon;
class Rectangle;
class Row;
} // namespace Engine
namespace Game::Controller {
class ProfileController;
}
namespace Game::Data {
class ProfilesInfo;
class TraitId;
} // namespace Game::Data

namespace Game::UI {

class TraitsChangeSlotMachine final : public Engine::Component {
public:
    // Lets the reel run until the trait with that index in "traits" stands in the middle. The first one follows the
    // last one.
    void Animate(int selectedTraitIndex);
    // Icons grow on their way to the middle of the window.
    void UpdateIconsFishEye();

    // "traits" in the order of the reel; "framePlace": the window; "iconsPlace": the reel with its first icon, arranged
    // by "iconsLayout"; "loopsCount" turns in "loopingDuration" seconds, then a last one, "lastLoopDurationRate" times
    // as slow; "iconFocusedScale" in the middle, and how steeply they grow ("iconFocusedSlope"). "winner" appears when
    // it has stopped; may be left out.
    static void Describe(Engine::Description<TraitsChangeSlotMachine>& d);

protected:
    void OnStart() override;

private:
    void Celebrate();
    void Hide();

    std::vector<Data::TraitId*> traits;
    Engine::Ref<Engine::Rectangle> framePlace, iconsPlace;
    Engine::Ref<Engine::Row> iconsLayout;
    Engine::Ref<Engine::SceneObject> winner;
    int loopsCount = 3;
    float loopingDuration = 1, lastLoopDurationRate = 2.5f;
    float iconFocusedScale = 1.5f, iconFocusedSlope = 1;
    const Data::ProfilesInfo* profilesInfo = nullptr;   // injected
    Engine::Ref<Controller::ProfileController> profile; // injected

    std::vector<Engine::Icon*> icons;
    int focused = 0; // among the icons
};

} // namespace Game::UI
