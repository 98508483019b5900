#include "engine/render/Sharpness.h"

#include <algorithm>
#include <utility>

namespace Engine {

// How long more pixels would take can't be told from fewer: much of a picture's time doesn't depend on them. So they
// are tried, and given away again at once where they are too many.
void Sharpness::Note(double milliseconds) {
    constexpr double Slow = 33, Quick = 25;
    constexpr int SlowMoment = 15, VainTry = 5; // frames
    slowFrames = milliseconds > Slow ? slowFrames + 1 : 0;
    spent += milliseconds;
    ++frames;
    const bool isTrying = hasRisen && frames < ShortestPatience;
    if (slowFrames > (isTrying ? VainTry : SlowMoment) && value > Least) {
        // Where more pixels have just been tried in vain, they are tried again later and later.
        if (std::exchange(hasRisen, false))
            patience = frames < LongestPatience ? std::min(patience * 2, LongestPatience) : ShortestPatience;
        value -= Step;
    } else if (frames >= (hasRisen ? ShortestPatience : patience) && value < 1) { // what went well goes on
        if (spent < Quick * frames) {
            value += Step;
            hasRisen = true;
        }
    } else {
        return;
    }
    slowFrames = frames = 0;
    spent = 0;
}

} // namespace Engine
