// Puts a UnitOverlay over everybody who is to be seen in the location.
#pragma once

#include "engine/runtime/OrderedMap.h"
#include "engine/scene/Template.h"

namespace Game::View {
class UnitView;
class UnitsView;
} // namespace Game::View

namespace Game::UI {

class UnitOverlay;

class UnitOverlays final : public Engine::Component {
public:
    static void Describe(Engine::Description<UnitOverlays>& d);

protected:
    void OnStart() override;

private:
    void ShowOverlay(View::UnitView* view);
    void HideOverlay(View::UnitView* view);

    Engine::Template unitOverlay;
    View::UnitsView* unitsView = nullptr; // injected
    Engine::OrderedMap<const View::UnitView*, Engine::Ref<UnitOverlay>> unitOverlays;
};

} // namespace Game::UI
