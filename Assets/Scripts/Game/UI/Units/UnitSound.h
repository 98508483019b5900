// Plays a sound when its object is switched on, as loud as the unit is near that it belongs to. Many at once are as
// loud as one.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Sound;
}
namespace Game::View {
class UnitView;
}

namespace Game::UI {

class UnitSound final : public Engine::Component {
public:
    // "clip"
    static void Describe(Engine::Description<UnitSound>& d);

protected:
    void OnEnable() override;

private:
    Engine::Sound* clip = nullptr;
    Engine::Ref<View::UnitView> unitView; // injected
};

} // namespace Game::UI
