#include "engine/scene/AnimationClip.h"

#include "engine/runtime/Json.h"

#include <algorithm>
#include <stdexcept>

namespace Engine {

AnimationClip::AnimationClip(std::string clipName, const Json& record) : name(std::move(clipName)) {
    const auto refuse = [&](const std::string& key) {
        throw std::runtime_error("Clip " + name + "." + key + ": A clip has no such key.");
    };
    for (const auto& [key, value] : record.Members())
        if (key == "length")
            length = float(value.AsNumber());
        else if (key == "loop")
            loop = value.AsBool();
        else if (key == "events")
            for (const Json& event : value.Items())
                events.push_back({float(event.Items().at(0).AsNumber()), event.Items().at(1).AsText()});
        else if (key == "tracks")
            for (const auto& [joint, changes] : value.Members()) {
                Track& track = tracks.emplace_back(Track{joint});
                for (const auto& [kind, keys] : changes.Members())
                    if (kind == "move")
                        track.move = ReadKeys(keys);
                    else if (kind == "turn")
                        track.turn = ReadKeys(keys);
                    else if (kind == "grow")
                        track.grow = ReadKeys(keys);
                    else
                        refuse(joint + "." + kind);
            }
        else
            refuse(key);
    if (length <= 0)
        throw std::runtime_error("Clip " + name + ": Its length must be above 0.");
}

std::vector<AnimationClip::Key> AnimationClip::ReadKeys(const Json& list) {
    std::vector<Key> keys;
    for (const Json& item : list.Items()) {
        const Json::List& n = item.Items();
        if (n.size() != 4 || (!keys.empty() && n[0].AsNumber() < keys.back().phase))
            throw std::runtime_error("A clip's keys are [phase, x, y, z] with growing phases.");
        keys.push_back(
            {float(n[0].AsNumber()), {float(n[1].AsNumber()), float(n[2].AsNumber()), float(n[3].AsNumber())}});
    }
    return keys;
}

Vector3 AnimationClip::Sample(const std::vector<Key>& keys, float phase, Vector3 rest) {
    if (keys.empty())
        return rest;
    const auto next = std::ranges::upper_bound(keys, phase, {}, &Key::phase);
    if (next == keys.begin())
        return next->value;
    const Key& last = *(next - 1);
    if (next == keys.end())
        return last.value;
    const float t = (phase - last.phase) / (next->phase - last.phase);
    return Mix(last.value, next->value, t * t * (3 - 2 * t));
}

bool AnimationClip::Apply(std::string_view joint, float phase, JointChange& change) const {
    const auto track = std::ranges::find(tracks, joint, &Track::joint);
    if (track == tracks.end())
        return false;
    change = {Sample(track->move, phase, {}), Sample(track->turn, phase, {}), Sample(track->grow, phase, {1, 1, 1})};
    return true;
}

} // namespace Engine
