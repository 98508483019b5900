#include "Core/UI/Layout/RectTransformNotchAdapter.h"

#include "engine/device/Screen.h"
#include "engine/runtime/FrameLoop.h"
#include "engine/runtime/Log.h"
#include "engine/runtime/Program.h"

#include <cmath>
#include <limits>

namespace Core {

using namespace Engine;

namespace {
// The strips along the edges of the screen that aren't safe.
std::vector<Rect> UnsafeAreas(const Screen& screen) {
    const Rect safe = screen.SafeArea();
    const Vector2 size = screen.Size(), end = safe.Max();
    return {{0, end.y, end.x, size.y - end.y},
            {safe.x, 0, safe.width, safe.y},
            {end.x, 0, size.x - end.x, size.y},
            {0, 0, safe.x, size.y}};
}
} // namespace

void RectTransformNotchAdapter::OnCreate() {
    defaultAnchoredPosition = Area().anchoredPosition;
}

void RectTransformNotchAdapter::OnStart() {
    const bool hasCutouts = !Program::Part<Screen>().Cutouts().empty();
    const bool isWatchingSafeArea =
        adaptationType == AdaptationType::SafeArea || (adaptationType == AdaptationType::All && !hasCutouts);
    if (isWatchingSafeArea || (adaptationType != AdaptationType::None && hasCutouts))
        Watch(!isWatchingSafeArea, watch.Restart()).Forget();
}

Task<> RectTransformNotchAdapter::Watch(bool cutouts, CancellationToken) {
    constexpr int Steps = 15;
    Log::Info(std::string("[RectTransformNotchAdapter] starts ") + (cutouts ? "Cutouts" : "SafeArea") +
              " adaptation type.");
    co_await NextFrame();
    while (true) {
        const Screen& screen = Program::Part<Screen>();
        Vector2 move;
        if (FindMove(cutouts ? screen.Cutouts() : UnsafeAreas(screen), move)) {
            Log::Info("[RectTransformNotchAdapter] " + Object().name +
                      (cutouts ? " is on notch" : " is out of safeArea"));
            const Vector2 from = Area().anchoredPosition, to = defaultAnchoredPosition + move;
            for (int i = 0; i < Steps; i++) {
                Area().anchoredPosition = Mix(from, to, float(i) / Steps);
                co_await NextFrame();
            }
            Area().anchoredPosition = to;
        }
        co_await Delay(5);
    }
}

bool RectTransformNotchAdapter::FindMove(const std::vector<Rect>& hidden, Vector2& move) const {
    const Rect own = Area().Inner();
    const Placement fromScreen = Area().ToScreen().Inverse();
    for (const Rect& each : hidden) {
        const Rect obstacle = fromScreen.Bounds(each);
        if (each.width <= 0 || each.height <= 0 || !own.Overlaps(obstacle))
            continue;
        float best = std::numeric_limits<float>::max();
        const auto consider = [&](bool isAllowed, float distance, Vector2 direction, Vector2 offset) {
            if (!isAllowed || std::abs(distance) >= best)
                return;
            best = std::abs(distance);
            move = direction * distance + offset;
        };
        consider(left, obstacle.x - own.Max().x, {1, 0}, -additionalOffset);
        consider(right, obstacle.Max().x - own.x, {1, 0}, additionalOffset);
        consider(down, obstacle.Max().y - own.y, {0, 1}, additionalOffset);
        consider(up, obstacle.y - own.Max().y, {0, 1}, -additionalOffset);
        return true;
    }
    return false;
}

void RectTransformNotchAdapter::Describe(Description<RectTransformNotchAdapter>& d) {
    d.Bases<InterfaceComponent>();
    d.Authored<&RectTransformNotchAdapter::adaptationType, &RectTransformNotchAdapter::left,
               &RectTransformNotchAdapter::right, &RectTransformNotchAdapter::down, &RectTransformNotchAdapter::up,
               &RectTransformNotchAdapter::additionalOffset>();
}

} // namespace Core
