#include "Game/View/Effects/ClipSounds.h"

#include "Game/View/Effects/Loudness.h"
#include "engine/device/Audio.h"
#include "engine/device/Sound.h"
#include "engine/runtime/Program.h"
#include "engine/scene/Animator.h"

#include <algorithm>

namespace Game::View {

using namespace Engine;

void ClipSounds::OnCreate() {
    if (auto* const animator = Object().Get<Animator>())
        animator->OnClipEvent.AddListener(this, &ClipSounds::Play);
}

void ClipSounds::Play(const std::string& event) {
    const auto heard = std::ranges::find_if(
        sounds, [&](const Heard& each) { return std::ranges::count(each.events, event) && !each.clips.empty(); });
    const float loudness = heard == sounds.end() ? 0 : isNews ? 1 : LoudnessAt(Object().Position());
    if (loudness < Softest)
        return;
    const Sound* const clip = heard->clips[heard->next++ % heard->clips.size()];
    Program::Part<Audio>().Play(clip, {.volume = loudness, .isAlone = true});
}

void ClipSounds::Heard::Describe(Description<Heard>& d) {
    d.Authored<&Heard::events, &Heard::clips>();
}

void ClipSounds::Describe(Description<ClipSounds>& d) {
    d.Bases<Component>();
    d.Authored<&ClipSounds::sounds, &ClipSounds::isNews>();
}

} // namespace Game::View
