// A chest that the points of the day open. It shakes as soon as it can be opened, and stands open for the rest of the
// day.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"
#include "engine/scene/Tween.h"

namespace Core {
class ModalsController;
}
namespace Engine {
class Button;
class Rectangle;
} // namespace Engine
namespace Game::Controller {
class QuestsController;
}
namespace Game::Data {
class ChestId;
class QuestChestInfo;
} // namespace Game::Data

namespace Game::UI {

class QuestChestUI final : public Engine::Component {
public:
    static void Describe(Engine::Description<QuestChestUI>& d);

protected:
    void OnStart() override;

private:
    void UpdateAvailability();
    void Call(bool isCalling);

    Data::ChestId* chestId = nullptr;
    Engine::Ref<Engine::Rectangle> icon; // where the chest stands
    Engine::Ref<Engine::SceneObject> rays;
    Engine::Ref<Engine::Button> button;
    double duration = 0.6; // of the shaking, in seconds
    Engine::Vector2 strength{5, 3};
    int vibrato = 14;
    // Injected.
    Controller::QuestsController* quests = nullptr;
    Core::ModalsController* modals = nullptr;

    std::shared_ptr<Data::QuestChestInfo> chest;
    Engine::SceneObject *closedLook = nullptr, *openedLook = nullptr;
    Engine::Tween shaking;
};

} // namespace Game::UI
