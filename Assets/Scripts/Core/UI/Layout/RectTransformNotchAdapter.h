// Slides its rectangle out of the way when it lies under a camera in the screen, or beyond the part of the screen where
// nothing is hidden. Looks again every five seconds.
#pragma once

#include "engine/canvas/Rectangle.h"
#include "engine/runtime/Task.h"

#include <vector>

namespace Core {

class RectTransformNotchAdapter : public Engine::InterfaceComponent {
public:
    // All: the cut-outs where there are any, else the safe area.
    enum class AdaptationType { None, Cutouts, SafeArea, All = 10 };

    void ResetPosition() { Area().anchoredPosition = defaultAnchoredPosition; }

    static void Describe(Engine::Description<RectTransformNotchAdapter>& d);

protected:
    void OnCreate() override;
    void OnStart() override;
    void OnDisable() override { watch.Cancel(); }

private:
    Engine::Task<> Watch(bool cutouts, Engine::CancellationToken);
    // Out of the first hidden part that it lies under; false when it lies under none.
    bool FindMove(const std::vector<Engine::Rect>& hidden, Engine::Vector2& move) const;

    AdaptationType adaptationType = AdaptationType::None;
    bool left = false, right = false, down = false, up = false; // where it may move
    Engine::Vector2 additionalOffset;                           // how much further it moves
    Engine::Vector2 defaultAnchoredPosition;
    Engine::CancellationSource watch{Lifetime()};
};

} // namespace Core
