// A movement that models share: what it does to the joints of the names it knows, over one length of time.
//
//     "cheer": {"length": 0.6, "tracks": {"root": {"move": [[0, 0, 0, 0], [0.4, 0, 0.14, 0], [1, 0, 0, 0]]}}}
#pragma once

#include "engine/runtime/Asset.h"
#include "engine/runtime/Geometry.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// What a clip adds to a joint's rest; `grow` multiplies its scale.
struct JointChange {
    Vector3 move, turn, grow{1, 1, 1};
};

class AnimationClip : public Asset {
public:
    float Length() const { return length; }
    bool IsLooping() const { return loop; }
    // Names that are told to whoever listens, by the share of the length when it happens.
    const std::map<std::string, float>& Events() const { return events; }
    // False, and no change, when the clip leaves this joint alone.
    bool Apply(std::string_view joint, float phase, JointChange& change) const;

    static AnimationClip* FindNamed(std::string_view name);
    static void Describe(Description<AnimationClip>& d);

private:
    // [phase from 0 to 1, x, y, z]
    using Keys = std::vector<std::array<float, 4>>;
    struct Track {
        Keys move, turn, grow;
        static void Describe(Description<Track>& d);
    };
    Vector3 Sample(const Keys& keys, float phase, Vector3 rest) const;

    float length = 1;
    bool loop = true;
    bool eased = true; // slower near the keys; wheels turn evenly
    std::map<std::string, Track, std::less<>> tracks;
    std::map<std::string, float> events;
};

} // namespace Engine
