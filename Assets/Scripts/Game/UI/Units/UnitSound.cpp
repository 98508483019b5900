#include "Game/UI/Units/UnitSound.h"

#include "Game/View/Effects/Loudness.h"
#include "Game/View/Units/UnitView.h"
#include "engine/device/Audio.h"
#include "engine/device/Sound.h"
#include "engine/runtime/Program.h"

namespace Game::UI {

void UnitSound::OnEnable() {
    if (unitView)
        Engine::Program::Part<Engine::Audio>().Play(clip, {.volume = View::LoudnessAt(unitView->Object().Position())});
}

void UnitSound::Describe(Engine::Description<UnitSound>& d) {
    d.Bases<Component>();
    d.Authored<&UnitSound::clip>();
    d.Injected(&UnitSound::unitView);
}

} // namespace Game::UI
