// Opens the window of a unit when the player taps it. One that is open already shows that unit from then on.
#pragma once

#include "engine/scene/Component.h"

namespace Core {
class ModalsController;
}
namespace Game::View {
class UnitView;
class UnitsView;
} // namespace Game::View

namespace Game::UI {

class UnitSummaryOpener final : public Engine::Component {
public:
    static void Describe(Engine::Description<UnitSummaryOpener>& d);

protected:
    void OnStart() override;

private:
    void Open(View::UnitView* unitView);

    Core::ModalsController* modals = nullptr; // injected
    View::UnitsView* unitsView = nullptr;     // injected
};

} // namespace Game::UI
