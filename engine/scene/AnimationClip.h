// A movement that models share: what it does to the joints of the names it knows, over one length of time.
//
//     "cheer": {"length": 0.6, "tracks": {"root": {"move": [[0, 0, 0, 0], [0.4, 0, 0.14, 0], [1, 0, 0, 0]]}}}
//
// Keys are [phase from 0 to 1, x, y, z], eased in between. "move" and "turn" are added to a joint's rest, "grow"
// multiplies its scale. A clip repeats unless it says "loop": false. "events": [[0.9, "Arrived"]] are told to whoever
// listens to the animator.
#pragma once

#include "engine/runtime/Geometry.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class Json;

struct JointChange {
    Vector3 move, turn, grow{1, 1, 1};

    bool operator==(const JointChange&) const = default;
};

class AnimationClip {
public:
    struct Event {
        float phase;
        std::string name;
    };

    AnimationClip(std::string name, const Json& record);

    const std::string& Name() const { return name; }
    float Length() const { return length; }
    bool IsLooping() const { return loop; }
    const std::vector<Event>& Events() const { return events; }

    // False, and no change, when the clip leaves this joint alone.
    bool Apply(std::string_view joint, float phase, JointChange& change) const;

private:
    struct Key {
        float phase;
        Vector3 value;
    };
    struct Track {
        std::string joint;
        std::vector<Key> move, turn, grow;
    };
    static std::vector<Key> ReadKeys(const Json& list);
    static Vector3 Sample(const std::vector<Key>& keys, float phase, Vector3 rest);

    std::string name;
    float length = 1;
    bool loop = true;
    std::vector<Track> tracks;
    std::vector<Event> events;
};

} // namespace Engine
