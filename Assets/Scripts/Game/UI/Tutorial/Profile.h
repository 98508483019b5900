// "profile": heroes have characters, and the best belong in the album.
#pragma once

#include "Game/UI/Tutorial/PointingScenario.h"

namespace Game::Controller {
class GiftController;
class ProfilesController;
} // namespace Game::Controller
namespace Game::Data {
class ProfileId;
class UnitsGroup;
} // namespace Game::Data
namespace Game::View {
class UnitsView;
}

namespace Game::UI {
class BankUI;
class ProfilesModal;
} // namespace Game::UI

namespace Game::UI::Tutorial {

class Profile final : public PointingScenario {
public:
    std::string ScenarioName() const override { return "profile"; }

    // "hudProfilesButtonPath" is away until then; "group": whose characters are shown.
    static void Describe(Engine::Description<Profile>& d);

protected:
    void Prepare() override;
    Engine::Task<> WaitForStartAsync() override { co_return; }
    bool CanBegin() const override;
    Engine::Task<> ExecuteAsync() override;
    void CleanUp() override;

private:
    // The others close up as long as it is away: that is for minutes.
    void ShowButton(bool isShown);
    View::UnitView* FindUnit() const;
    Engine::Task<> ShowCharacterAsync(Engine::Ref<View::UnitView> unit);
    // Has the player let in whom Pip has announced, or else anybody who waits.
    Engine::Task<> FillAlbumAsync(Engine::Ref<ProfilesModal> album);

    std::string hudProfilesButtonPath;
    Data::UnitsGroup* group = nullptr;
    // Injected.
    BankUI* bankUI = nullptr;
    Controller::GiftController* gift = nullptr;
    View::UnitsView* unitsView = nullptr;
    Controller::ProfilesController* profiles = nullptr;

    const Data::ProfileId* announced = nullptr;
};

} // namespace Game::UI::Tutorial
