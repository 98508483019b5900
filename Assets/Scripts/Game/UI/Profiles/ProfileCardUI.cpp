#include "Game/UI/Profiles/ProfileCardUI.h"

#include "engine/canvas/Canvas.h"
#include "engine/scene/Tween.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Game::UI {

using Engine::Rectangle;
using Engine::Ref;

namespace {

// How much of its width the frame loses at each edge, at most half of this twice.
constexpr float FrameShrink = 0.24f;

void Stretch(const Ref<Rectangle>& face) {
    if (!face)
        return;
    face->anchorMin = {0, 0};
    face->anchorMax = {1, 1};
}

void ShowFace(const Ref<Rectangle>& face, const Ref<Engine::CanvasGroup>& group, float share) {
    const float width = std::clamp(share, 0.0f, 1.0f);
    if (face)
        face->Object().SetLocalScale({width, 1, 1});
    if (group)
        group->alpha = std::sqrt(width);
}

} // namespace

void ProfileCardUI::OnStart() {
    Stretch(backRect);
    Stretch(frontRect);
    SetPresented(isPresented, false);
}

void ProfileCardUI::SetPresented(bool presented, bool animated) {
    isPresented = presented;
    const float end = presented ? 1 : 0;
    Engine::Tween::KillAll(this);
    if (!animated)
        return Turn(end);
    const auto now = [](const ProfileCardUI* card) { return card->lastAnimatedT; };
    Engine::Tween::To(this, now, &ProfileCardUI::Turn, end, flipDuration);
}

void ProfileCardUI::Turn(float t) {
    if (baseRect) {
        const float edge = (1 - std::cos(2 * std::numbers::pi_v<float> * t)) * FrameShrink;
        baseRect->anchorMin = {edge, 0};
        baseRect->anchorMax = {1 - edge, 1};
    }
    ShowFace(backRect, backGroup, 1 - 2 * t);
    ShowFace(frontRect, frontGroup, 2 * t - 1);
    lastAnimatedT = t;
}

void ProfileCardUI::Describe(Engine::Description<ProfileCardUI>& d) {
    d.Bases<Component>();
    d.Authored<&ProfileCardUI::flipDuration, &ProfileCardUI::baseRect, &ProfileCardUI::backRect,
               &ProfileCardUI::backGroup, &ProfileCardUI::frontRect, &ProfileCardUI::frontGroup,
               &ProfileCardUI::isPresented>();
}

} // namespace Game::UI
