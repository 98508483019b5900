// "guestspecial": a living legend walks to her room.
#pragma once

#include "Game/UI/Tutorial/Scenario.h"

namespace Game::Data {
class UnitsGroup;
}
namespace Game::View {
class CameraController;
class LocationView;
class UnitsDeliveryView;
class UnitsView;
class UnitView;
} // namespace Game::View

namespace Game::UI::Tutorial {

class GuestSpecial final : public Scenario {
public:
    std::string ScenarioName() const override { return "guestspecial"; }

    // "specialGroup"; "followDuration": how many seconds she is seen before her room is.
    static void Describe(Engine::Description<GuestSpecial>& d);

protected:
    void Prepare() override;
    Engine::Task<> WaitForStartAsync() override;
    bool IsStillTime() const override;
    Engine::Task<> ExecuteAsync() override;
    void CleanUp() override;

private:
    Data::UnitsGroup* specialGroup = nullptr;
    float followDuration = 1;
    // Injected.
    View::CameraController* camera = nullptr;
    View::LocationView* locationView = nullptr;
    View::UnitsView* unitsView = nullptr;

    Engine::Ref<View::UnitsDeliveryView> unitsDelivery;
    Engine::Ref<View::UnitView> specialUnitView;
};

} // namespace Game::UI::Tutorial
