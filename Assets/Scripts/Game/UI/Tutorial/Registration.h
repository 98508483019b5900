// "registration": Pip greets the player, the first hero lands, is written down at the desk, and walks to where his room
// will be.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/UI/Tutorial/Scenario.h"

namespace Core {
class AudioController;
}
namespace Engine {
class Sound;
}
namespace Game::Controller {
class GiftController;
class UnitGroupsController;
} // namespace Game::Controller
namespace Game::Data {
class UnitsGroup;
}
namespace Game::View {
class CameraController;
class LocationView;
class ModuleView;
class UnitsDeliveryView;
class UnitsView;
class UnitView;
} // namespace Game::View

namespace Game::UI {
class BankUI;
}

namespace Game::UI::Tutorial {

class Registration final : public Scenario {
public:
    std::string ScenarioName() const override { return "registration"; }

    static void Describe(Engine::Description<Registration>& d);

protected:
    void Prepare() override;
    Engine::Task<> WaitForStartAsync() override { co_return; }
    Engine::Task<> ExecuteAsync() override;
    void CleanUp() override;
    void Skip() override;

private:
    Engine::Task<> ArriveAsync(View::UnitsDeliveryView& delivery, View::ModuleView& desk);
    Engine::Task<> ServeAsync(View::ModuleView& desk);
    Engine::Task<> SignAsync();
    Engine::Task<> LeaveDeskAsync(View::ModuleView& desk);
    // Somebody who is at the desk, or on his way there, as a guest or as one of the staff.
    View::UnitView* FindRegistering(bool isGuest) const;
    // To the end of their ways, at once.
    void ForcedMove(bool isGuest);

    Data::UnitsGroup* guestsGroup = nullptr;
    Data::ModuleId *registrationModule = nullptr, *registrationCameraFocusModule = nullptr;
    Engine::Sound* cheer = nullptr; // when the first hero throws up his arms on the jetty
    // Injected.
    View::CameraController* camera = nullptr;
    View::LocationView* locationView = nullptr;
    View::UnitsView* unitsView = nullptr;
    Controller::UnitGroupsController* groups = nullptr;
    BankUI* bankUI = nullptr;
    Controller::GiftController* gift = nullptr;
    Core::AudioController* audio = nullptr;

    Engine::Ref<View::UnitView> guestView, staffView;
    bool movesOnSkip = false, skipped = false;
};

} // namespace Game::UI::Tutorial
