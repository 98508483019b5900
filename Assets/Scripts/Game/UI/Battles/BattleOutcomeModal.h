// The window after a brawl: who has won, and how many guards need a rest.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Engine {
class Graphic;
}
namespace Game::Controller {
class GroupsBattleController;
}
namespace Game::Data {
class StyleInfo;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class BattleOutcomeModal final : public Engine::Component {
public:
    // "winPicture" and "losePicture": one of them is to be seen. The frames take the colour of the outcome.
    static void Describe(Engine::Description<BattleOutcomeModal>& d);

protected:
    void OnCreate() override;

private:
    Engine::Ref<Korvane::Localization::LocalizeText> title, description, loses;
    Engine::Ref<Engine::Graphic> titleFrame, losesFrame;
    Engine::Color titleFrameWinColor, titleFrameLoseColor, losesFrameWinColor, losesFrameLoseColor;
    Engine::Ref<Engine::SceneObject> winPicture, losePicture;
    // Injected.
    Controller::GroupsBattleController* battle = nullptr; // ends before the window's first frame
    const Data::StyleInfo* style = nullptr;
};

} // namespace Game::UI
