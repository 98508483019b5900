// Adds the way to the inventors' window to that of their loft.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class ModalsController;
class ModalsInfo;
} // namespace Core
namespace Engine {
class Button;
}

namespace Game::UI {

class EngineeringBureauModal final : public Engine::Component {
public:
    static void Describe(Engine::Description<EngineeringBureauModal>& d);

protected:
    void OnStart() override;

private:
    Engine::Ref<Engine::Button> researchButton;
    const Core::ModalsInfo* modalsInfo = nullptr;
    Core::ModalsController* modals = nullptr;
};

} // namespace Game::UI
