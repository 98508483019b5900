/*
 * Sets the right anchor of its rectangle as far behind the left one as the amount says, so that
 * 0.25 covers a quarter of the parent's width, and does so on creation too for the authored
 * amount.
 */
#include "engine/canvas/Fill.h"

#include <algorithm>

namespace Engine {

void Fill::SetAmount(float newAmount) {
    amount = std::clamp(newAmount, 0.0f, 1.0f);
    Area().anchorMax.x = Area().anchorMin.x + amount;
}

void Fill::OnCreate() {
    SetAmount(amount);
}

void Fill::Describe(Description<Fill>& d) {
    d.Bases<InterfaceComponent>();
    d.Authored<&Fill::amount>();
}

} // namespace Engine
