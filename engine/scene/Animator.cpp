#include "engine/scene/Animator.h"

#include "engine/runtime/FrameLoop.h"

#include <algorithm>
#include <cmath>

namespace Engine {

void AnimatorController::State::Describe(Description<State>& d) {
    d.Authored<&State::name, &State::clip, &State::when, &State::above, &State::speed, &State::offset, &State::fade,
               &State::layer, &State::next>();
}

void AnimatorController::Describe(Description<AnimatorController>& d) {
    d.Bases<Asset>();
    d.Authored<&AnimatorController::states>();
}

void AnimatorController::OnEnable() {
    for (const State& state : states)
        if (!state.next.empty() && !Find(state.next))
            throw std::invalid_argument("There is no state '" + state.next + "' to follow '" + state.name + "'.");
}

auto AnimatorController::Find(std::string_view name) const -> const State* {
    const auto found = std::ranges::find(states, name, &State::name);
    return found == states.end() ? nullptr : &*found;
}

void Animator::Describe(Description<Animator>& d) {
    d.Bases<Component>();
    d.Authored<&Animator::controller, &Animator::numbers>();
}

// What plays is kept while it is switched off.
void Animator::OnEnable() {
    FrameLoop::Current().On(Phase::Tween).AddListener(this, &Animator::Advance);
}

void Animator::OnDisable() {
    FrameLoop::Current().On(Phase::Tween).RemoveListener(this, &Animator::Advance);
}

void Animator::SetController(std::shared_ptr<AnimatorController> newController) {
    for (auto& [number, layer] : layers)
        layer.playing = nullptr; // it may go with its controller
    controller = std::move(newController);
    mayChoose = true;
}

float Animator::Get(std::string_view number) const {
    const auto found = numbers.find(number);
    return found == numbers.end() ? 0 : found->second;
}

void Animator::Set(std::string_view number, float value) {
    const auto known = numbers.find(number);
    if (known != numbers.end() && known->second == value)
        return;
    if (known != numbers.end())
        known->second = value;
    else
        numbers.emplace(number, value);
    mayChoose = true;
}

void Animator::SetDamped(std::string_view number, float value, float dampingSeconds, float passedSeconds) {
    const float left = dampingSeconds > 0 ? std::exp(-4 * passedSeconds / dampingSeconds) : 0;
    Set(number, Mix(value, Get(number), left));
}

void Animator::Replace(const AnimationClip& clip, AnimationClip* by) {
    if (by)
        replaced[&clip] = by;
    else
        replaced.erase(&clip);
    mayChoose = true;
}

void Animator::SetLayerWeight(int layer, float weight) {
    layers[layer].weight = weight;
}

const AnimationClip* Animator::ClipOf(const AnimatorController::State& state) const {
    const auto found = replaced.find(state.clip);
    return found == replaced.end() ? state.clip : found->second;
}

float Animator::Playing::Phase() const {
    const float phase = seconds / clip->Length();
    return clip->IsLooping() ? phase - std::floor(phase) : std::min(phase, 1.0f);
}

bool Animator::Layer::IsFollowed() const {
    return playing && !playing->next.empty() && now.clip && now.seconds >= now.clip->Length();
}

std::string Animator::StateOf(int layer) const {
    const auto found = layers.find(layer);
    return found == layers.end() ? "" : found->second.state;
}

std::vector<PosedClip> Animator::Clips() const {
    std::vector<PosedClip> clips;
    for (const auto& [number, layer] : layers) {
        const bool over = number > 0;
        const float arrived = layer.faded < layer.fade ? layer.faded / layer.fade : 1;
        if (layer.before.clip && arrived < 1)
            clips.push_back({layer.before.clip, layer.before.Phase(), over ? layer.weight * (1 - arrived) : 1, over});
        if (layer.now.clip)
            clips.push_back({layer.now.clip, layer.now.Phase(), layer.weight * arrived, over});
    }
    return clips;
}

// Takes the state whose turn it is, or the clip that has taken the place of the one that plays.
void Animator::Choose(int number, Layer& layer) {
    const auto holds = [&](const AnimatorController::State& state) {
        return state.layer == number && (state.when.empty() || Get(state.when) > state.above);
    };
    const auto first = std::ranges::find_if(controller->states, holds);
    const AnimatorController::State* state = first == controller->states.end() ? nullptr : &*first;
    const std::string chosen = state ? state->name : "";
    if (state && chosen == layer.chosen) {
        layer.playing = controller->Find(layer.state);
        state = layer.IsFollowed() ? controller->Find(layer.playing->next) : layer.playing;
    }
    layer.chosen = chosen;
    layer.playing = state;
    const AnimationClip* const clip = state ? ClipOf(*state) : nullptr;
    const std::string name = state ? state->name : "";
    if (name == layer.state && clip == layer.now.clip)
        return;
    layer.before = layer.now;
    layer.now = {clip, clip ? Get(state->offset) * clip->Length() : 0};
    layer.fade = state ? state->fade : 0.15f;
    layer.faded = layer.before.clip ? 0 : layer.fade;
    const std::string last = std::exchange(layer.state, name);
    if (last == name)
        return;
    mayChoose = true; // a listener that fails ends this round before the other layers had their turn
    if (!last.empty())
        OnState(last, false);
    if (!name.empty())
        OnState(name, true);
}

void Animator::Advance() {
    if (!controller)
        return;
    const bool choosesAll = std::exchange(mayChoose, false);
    if (choosesAll)
        for (const AnimatorController::State& state : controller->states)
            layers.try_emplace(state.layer);
    const float passed = float(FrameLoop::Current().Delta(Clock::Scaled));
    std::vector<std::string> happened;
    for (auto& [number, layer] : layers) {
        if (choosesAll || mayChoose || layer.IsFollowed())
            Choose(number, layer);
        layer.faded += passed;
        layer.before.seconds += passed;
        if (!layer.now.clip)
            continue;
        const bool isPaced = layer.playing && !layer.playing->speed.empty();
        const AnimationClip& clip = *layer.now.clip;
        const float from = layer.now.seconds / clip.Length();
        layer.now.seconds += passed * (isPaced ? Get(layer.playing->speed) : 1);
        const float to = layer.now.seconds / clip.Length();
        for (const auto& [name, phase] : clip.Events()) {
            const int times = clip.IsLooping() ? int(std::floor(to - phase) - std::floor(from - phase))
                                               : int(from <= phase && phase < to);
            happened.insert(happened.end(), size_t(std::max(times, 0)), name);
        }
    }
    // Last, because a listener may do anything with this animator.
    for (const std::string& name : happened)
        OnClipEvent(name);
}

} // namespace Engine
