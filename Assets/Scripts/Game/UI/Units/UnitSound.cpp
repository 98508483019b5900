#include "Game/UI/Units/UnitSound.h"

#include "Game/View/Effects/Loudness.h"
#include "Game/View/Units/UnitView.h"
#include "engine/device/Audio.h"
#include "engine/device/Sound.h"
#include "engine/runtime/Program.h"

namespace Game::UI {

void UnitSound::OnEnable() {
    const float loudness = unitView ? View::LoudnessAt(unitView->Object().Position()) : 0;
    if (loudness >= View::Softest)
        Engine::Program::Part<Engine::Audio>().Play(clip, {.volume = loudness, .isAlone = true});
}

void UnitSound::Describe(Engine::Description<UnitSound>& d) {
    d.Bases<Component>();
    d.Authored<&UnitSound::clip>();
    d.Injected(&UnitSound::unitView);
}

} // namespace Game::UI
