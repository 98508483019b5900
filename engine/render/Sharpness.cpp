#include "engine/render/Sharpness.h"

#include <algorithm>
#include <utility>

namespace Engine {

void Sharpness::Note(double milliseconds) {
    constexpr double Slow = 33, Quick = 25;
    slowFrames = milliseconds > Slow ? slowFrames + 1 : 0;
    const double growth = double(value + Step) / double(value);
    expected += milliseconds * growth * growth;
    ++frames;
    if (slowFrames > 15 && value > Least) {
        // Where more pixels have just been tried in vain, they are tried again later and later.
        if (std::exchange(hasRisen, false))
            patience = frames < LongestPatience ? std::min(patience * 2, LongestPatience) : ShortestPatience;
        value -= Step;
    } else if (frames >= patience && value < 1) {
        if (expected < Quick * frames) {
            value += Step;
            hasRisen = true;
        }
    } else {
        return;
    }
    slowFrames = frames = 0;
    expected = 0;
}

} // namespace Engine
