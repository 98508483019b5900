// "gardenEvent": Aunt Augusta welcomes the player to the Midsummer Garden.
#pragma once

#include "Game/Data/Ids/Ids.h"
#include "Game/UI/Tutorial/Scenario.h"
#include "engine/scene/Template.h"

namespace Game::Controller {
class GiftController;
}
namespace Game::View {
class CameraController;
class LocationView;
} // namespace Game::View
namespace Game::UI {
class BankUI;
}

namespace Game::UI::Tutorial {

class GardenEvent final : public Scenario {
public:
    std::string ScenarioName() const override { return "gardenEvent"; }

    // "eventLocationId": anywhere else she has nothing to say; "auntPath": where she stands in its scene,
    // switched off; "characterPrefab": what of the bubble points at her.
    static void Describe(Engine::Description<GardenEvent>& d);

protected:
    void Prepare() override;
    Engine::Task<> WaitForStartAsync() override { co_return; }
    Engine::Task<> ExecuteAsync() override;
    void CleanUp() override;

private:
    bool IsAtEvent() const;
    void ShowAunt();

    Data::LocationId* eventLocationId = nullptr;
    std::string auntPath;
    Engine::Template characterPrefab;
    // Injected.
    BankUI* bankUI = nullptr;
    View::CameraController* camera = nullptr;
    View::LocationView* locationView = nullptr;
    Controller::GiftController* gift = nullptr;

    Engine::Ref<Engine::SceneObject> aunt;
};

} // namespace Game::UI::Tutorial
