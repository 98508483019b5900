/*
 * Advance runs in the Tween phase while the animator is enabled: it lets layers choose their
 * state, moves the clips on and tells the clip events that were passed. Layers choose when
 * mayChoose was set, as by a changed number, a replaced clip or a new controller, or when a clip
 * has ended and another state follows. Candidates point into the controller's states and the
 * numbers, and layers point into the candidates, so a new controller means clearing both. Clips
 * reports the resulting mixture to whoever poses the figure.
 */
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
    // An unknown successor is reported here; during play FindCandidate would give null and the
    // layer would have no clip.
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
    // These pointers lead into candidates, which is cleared next. The names and the playing clip
    // stay, so a state of the same name under the new controller can go on without a restart.
    for (auto& [number, layer] : layers)
        layer.first = layer.playing = nullptr;
    candidates.clear();
    controller = std::move(newController);
    if (controller)
        LookUpNumbers();
    mayChoose = true;
}

float Animator::Get(std::string_view number) const {
    const auto found = numbers.find(number);
    return found == numbers.end() ? 0 : found->second;
}

Animator::Number Animator::Find(std::string_view number) {
    auto known = numbers.find(number);
    // An unknown number is added as 0. The pointer to it stays good, because a std::map doesn't
    // move its entries when others are added.
    if (known == numbers.end())
        known = numbers.emplace(number, 0.0f).first;
    Number found;
    found.animator = this;
    found.value = &known->second;
    return found;
}

void Animator::Number::Set(float newValue) {
    if (*value == newValue)
        return;
    *value = newValue;
    animator->mayChoose = true;
}

void Animator::Number::SetDamped(float newValue, float dampingSeconds, float passedSeconds) {
    if (*value == newValue)
        return;
    // After the full damping time exp(-4), about 0.018, of the distance is left, so a glide from 0
    // to 1 has reached about 0.98. Being exponential, two short steps come to the same as one long
    // step.
    const float left = dampingSeconds > 0 ? std::exp(-4 * passedSeconds / dampingSeconds) : 0;
    Set(Mix(newValue, *value, left));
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
    // Seconds aren't wrapped, so a looping clip too counts as ended once it has run its length.
    return playing && !playing->state->next.empty() && now.clip && now.seconds >= now.clip->Length();
}

std::string Animator::StateOf(int layer) const {
    const auto found = layers.find(layer);
    return found == layers.end() ? "" : found->second.state;
}

std::vector<PosedClip> Animator::Clips() const {
    std::vector<PosedClip> clips;
    for (const auto& [number, layer] : layers) {
        const bool over = number > 0;
        // A fade of 0 gives 1 without dividing. After 0.05 of 0.15 seconds it is a third: the
        // lowest layer still lists the old clip at 1, while a higher layer lowers it to two thirds
        // of its weight.
        const float arrived = layer.faded < layer.fade ? layer.faded / layer.fade : 1;
        if (layer.before.clip && arrived < 1)
            clips.push_back({layer.before.clip, layer.before.Phase(), over ? layer.weight * (1 - arrived) : 1, over});
        if (layer.now.clip)
            clips.push_back({layer.now.clip, layer.now.Phase(), layer.weight * arrived, over});
    }
    return clips;
}

void Animator::LookUpNumbers() {
    const auto find = [this](const std::string& number) { return number.empty() ? nullptr : Find(number).value; };
    for (const AnimatorController::State& state : controller->states) {
        // These pointers are kept, so the states mustn't be moved or removed while they play. Both
        // callers make sure that candidates is empty before.
        candidates.push_back({&state, find(state.when), find(state.speed), find(state.offset)});
        layers.try_emplace(state.layer);
    }
}

const Animator::Candidate* Animator::FindCandidate(std::string_view name) const {
    const auto found =
        std::ranges::find(candidates, name, [](const Candidate& each) -> std::string_view { return each.state->name; });
    return found == candidates.end() ? nullptr : &*found;
}

// Takes the state whose turn it is, or the clip that has taken the place of the one that plays.
void Animator::Choose(int number, Layer& layer) {
    const auto holds = [&](const Candidate& each) {
        return each.state->layer == number && (!each.when || *each.when > each.state->above);
    };
    const auto found = std::ranges::find_if(candidates, holds);
    const Candidate* const first = found == candidates.end() ? nullptr : &*found;
    if (first && first == layer.first && layer.playing && !layer.IsFollowed() &&
        ClipOf(*layer.playing->state) == layer.now.clip)
        return; // as it mostly is while people walk faster and slower
    const Candidate* next = first;
    const std::string chosen = first ? first->state->name : "";
    // The choice is the same as before, so what plays goes on or is followed: with "lie" chosen
    // and "sleep" as its next, chosen stays "lie" while the state becomes "sleep".
    if (first && chosen == layer.chosen) {
        // Null after a change of controller; the name finds the counterpart.
        if (!layer.playing)
            layer.playing = FindCandidate(layer.state);
        next = layer.IsFollowed() ? FindCandidate(layer.playing->state->next) : layer.playing;
    }
    layer.chosen = chosen;
    layer.first = first;
    layer.playing = next;
    const AnimatorController::State* const state = next ? next->state : nullptr;
    const AnimationClip* const clip = state ? ClipOf(*state) : nullptr;
    const std::string name = state ? state->name : "";
    if (name == layer.state && clip == layer.now.clip)
        return;
    layer.before = layer.now;
    layer.now = {clip, clip && next->offset ? *next->offset * clip->Length() : 0};
    layer.fade = state ? state->fade : 0.15f;
    // With nothing to fade from, the fade counts as done and the clip has its full weight at once.
    layer.faded = layer.before.clip ? 0 : layer.fade;
    // Exchanged before the events, so a listener that asks StateOf gets the new name. A replaced
    // clip under the same state fades in without events.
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
    // Cleared before the round, so that a change made by a listener during it still counts in the
    // next frame.
    const bool choosesAll = std::exchange(mayChoose, false);
    if (candidates.empty()) // the controller came from a file
        LookUpNumbers();
    const float passed = float(FrameLoop::Current().Delta(Clock::Scaled));
    std::vector<std::string> happened;
    for (auto& [number, layer] : layers) {
        if (choosesAll || mayChoose || layer.IsFollowed())
            Choose(number, layer);
        layer.faded += passed;
        layer.before.seconds += passed;
        if (!layer.now.clip)
            continue;
        // A listener of OnState may have set another controller, which leaves playing null while
        // the clip still runs; it then goes at plain speed.
        const float* const speed = layer.playing ? layer.playing->speed : nullptr;
        const AnimationClip& clip = *layer.now.clip;
        const float from = layer.now.seconds / clip.Length();
        layer.now.seconds += passed * (speed ? *speed : 1);
        const float to = layer.now.seconds / clip.Length();
        for (const auto& [name, phase] : clip.Events()) {
            // Counts how often the phase was passed: looping from 0.4 to 2.6 with an event at 0.5
            // gives floor(2.1) - floor(-0.1) = 2 + 1 = 3. A looping clip that runs backwards gives
            // a negative count, which max turns into 0.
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
