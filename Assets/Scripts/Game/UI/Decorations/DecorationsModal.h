// The window in which the player decorates the location. Whatever is pressed is tried on in the scene; only the button
// keeps it.
#pragma once

#include "engine/scene/References.h"
#include "engine/scene/Template.h"

namespace Engine {
class Text;
}
namespace Game::Controller {
class DecorationsController;
class UnitsController;
} // namespace Game::Controller
namespace Game::Data {
class UnitId;
}
namespace Game::View {
class CameraController;
class LocationView;
} // namespace Game::View

namespace Game::UI {

class DecorationGroupCard;
class DecorationPreview;
class StaffLimitWarning;

class DecorationsModal final : public Engine::Component {
public:
    // "unitId": who has to be there to decorate anything. "shade": seen while nobody is; may be left out.
    static void Describe(Engine::Description<DecorationsModal>& d);

protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    void UpdateUI();
    void CheckCountStaff();
    void OnPressedCard(DecorationGroupCard* pressed);
    void Apply();

    Engine::Template groupCardPrefab;
    Engine::Ref<DecorationPreview> decorationPreview;
    Engine::Ref<Engine::SceneObject> cardParentGroups, cardParents;
    Engine::Ref<Engine::Text> decorationCount;
    Engine::Ref<StaffLimitWarning> limitStaffWarning;
    Engine::Ref<Engine::SceneObject> shade;
    Data::UnitId* unitId = nullptr;

    Controller::DecorationsController* decorations = nullptr;
    Controller::UnitsController* units = nullptr;
    View::LocationView* locationView = nullptr;
    Engine::Ref<View::CameraController> cameraController;
    std::vector<DecorationGroupCard*> groups;
    DecorationGroupCard* pressedGroup = nullptr;
};

} // namespace Game::UI
