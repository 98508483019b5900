// The poster of one mode of the arena.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class Gradient;
}
namespace Engine {
class Button;
class Graphic;
} // namespace Engine
namespace Game::Data {
class ArenaButtonColor;
class ArenaModeId;
} // namespace Game::Data
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class ArenaButton final : public Engine::Component {
public:
    Data::ArenaModeId* ModeId() const { return modeId; }
    Engine::Button* Button() const { return button.Get(); }
    void SetState(const Data::ArenaButtonColor& colors);
    // Takes the colours out of its picture.
    void SetGrey(bool isGrey);

    // "shadow" is what stands out behind the face of the button, "gradient" colours the face.
    static void Describe(Engine::Description<ArenaButton>& d);

protected:
    void OnStart() override;

private:
    Data::ArenaModeId* modeId = nullptr;
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::Graphic> shadow, icon;
    Engine::Ref<Core::Gradient> gradient;
    Engine::Ref<Korvane::Localization::LocalizeText> modeText;
};

} // namespace Game::UI
