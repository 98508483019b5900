// One of the signs of a UnitOverlay. Whoever it belongs to says whether there is something to show; the overlay then
// decides which sign is seen.
#pragma once

#include "engine/scene/Component.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Game::UI {

class UnitOverlayElement final : public Engine::Component {
public:
    Korvane::Helpers::ReactiveValue<bool>& IsVisible() { return isVisible; }

    static void Describe(Engine::Description<UnitOverlayElement>& d);

private:
    Korvane::Helpers::ReactiveValue<bool> isVisible;
};

} // namespace Game::UI
