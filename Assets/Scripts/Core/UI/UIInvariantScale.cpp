/*
 * Cancels the scale that an object inherits by dividing its local scale by its world scale, axis
 * by axis. One component does this late in every frame, the other once at its start and only for
 * the chosen axes.
 */
#include "Core/UI/UIInvariantScale.h"

#include "packages/helpers/Utils/Const.h"

#include <algorithm>

namespace Core {

using Engine::Vector3;
using namespace Korvane::Helpers::Const;

void UIInvariantScale::OnLateFrame() {
    const Vector3 local = Object().LocalScale(), world = Object().Scale();
    // With a local scale of 2 and a world scale of 6 the parents contribute 3; 2 / 6 gives 1/3,
    // which comes out as 1 in the world. The clamp keeps the divisor off zero.
    const auto unscale = [](float own, float whole) { return own / std::clamp(whole, Tiny, Huge); };
    Object().SetLocalScale({unscale(local.x, world.x), unscale(local.y, world.y), unscale(local.z, world.z)});
}

void UIInvariantScaleOnStart::OnStart() {
    const Vector3 local = Object().LocalScale(), world = Object().Scale();
    const auto unscale = [](bool counts, float own, float whole) { return counts ? own / std::max(whole, Tiny) : own; };
    Object().SetLocalScale({unscale(x, local.x, world.x), unscale(y, local.y, world.y), unscale(z, local.z, world.z)});
}

void UIInvariantScale::Describe(Engine::Description<UIInvariantScale>& d) {
    d.Bases<Component>();
}

void UIInvariantScaleOnStart::Describe(Engine::Description<UIInvariantScaleOnStart>& d) {
    d.Bases<Component>();
    d.Authored<&UIInvariantScaleOnStart::x, &UIInvariantScaleOnStart::y, &UIInvariantScaleOnStart::z>();
}

} // namespace Core
