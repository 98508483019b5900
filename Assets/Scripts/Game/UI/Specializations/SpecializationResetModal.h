// Asks before a room gives up its specialization, and pays back most of what it cost.
#pragma once

#include "engine/scene/References.h"

namespace Core {
class CanvasModal;
class TradeController;
} // namespace Core
namespace Engine {
class Button;
class Icon;
} // namespace Engine
namespace Game::View {
class ModuleSpecializations;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class SpecializationResetModal final : public Engine::Component {
public:
    // "titleLabel" is told the name of the specialization, "levelLabel" its level; "cashbackLabel" shows the refund.
    static void Describe(Engine::Description<SpecializationResetModal>& d);

protected:
    void OnStart() override;

private:
    void Reset();

    Engine::Ref<Korvane::Localization::LocalizeText> titleLabel, levelLabel, cashbackLabel;
    Engine::Ref<Engine::Button> resetButton;
    Engine::Ref<Engine::Icon> icon;
    // Injected.
    Core::TradeController* trade = nullptr;
    Core::CanvasModal* modal = nullptr;
    View::ModuleSpecializations* specializations = nullptr;
};

} // namespace Game::UI
