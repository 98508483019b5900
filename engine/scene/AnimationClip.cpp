/*
 * Works out what a clip does to a joint at a given phase. Apply finds the joint's track by name
 * and has Sample blend its three lists of keys separately, so they may have keys at different
 * phases.
 */
#include "engine/scene/AnimationClip.h"

#include "engine/scene/ModelLibrary.h"

#include <algorithm>

namespace Engine {

Vector3 AnimationClip::Sample(const Keys& keys, float phase, Vector3 rest) const {
    if (keys.empty())
        return rest;
    const auto place = [](const std::array<float, 4>& key) { return Vector3{key[1], key[2], key[3]}; };
    // Keys must be sorted by phase, since the first one later than phase ends the stretch. Before
    // the first key and after the last, that key's value holds.
    const auto next = std::ranges::find_if(keys, [&](const auto& key) { return key[0] > phase; });
    if (next == keys.begin())
        return place(*next);
    const auto& last = *(next - 1);
    if (next == keys.end())
        return place(last);
    // The divisor is above 0, because last is at or before phase and next is after it. With keys
    // at 0 and 0.4, phase 0.1 gives t = 0.25, which easing turns into about 0.156.
    const float t = (phase - last[0]) / ((*next)[0] - last[0]);
    return Mix(place(last), place(*next), eased ? t * t * (3 - 2 * t) : t);
}

bool AnimationClip::Apply(std::string_view joint, float phase, JointChange& change) const {
    const auto found = tracks.find(joint);
    if (found == tracks.end())
        return false;
    const Track& track = found->second;
    change = {Sample(track.move, phase, {}), Sample(track.turn, phase, {}), Sample(track.grow, phase, {1, 1, 1})};
    return true;
}

AnimationClip* AnimationClip::FindNamed(std::string_view name) {
    return ModelLibrary::Current().FindClip(name);
}

void AnimationClip::Track::Describe(Description<Track>& d) {
    d.Authored<&Track::move, &Track::turn, &Track::grow>();
}

void AnimationClip::Describe(Description<AnimationClip>& d) {
    d.Bases<Asset>();
    d.Authored<&AnimationClip::length, &AnimationClip::loop, &AnimationClip::eased, &AnimationClip::tracks,
               &AnimationClip::events>();
}

} // namespace Engine
