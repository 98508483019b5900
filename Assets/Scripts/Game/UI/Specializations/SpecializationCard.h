// One of the specializations that a room can take. The selected card is larger.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/References.h"

namespace Engine {
class Icon;
class Rectangle;
class Toggle;
} // namespace Engine
namespace Game::Data {
class SpecializationId;
}
namespace Game::View {
class ModuleSpecializations;
}
namespace Korvane::Localization {
class LocalizeText;
}

namespace Game::UI {

class SpecializationCard final : public Engine::Component {
public:
    Engine::Toggle* Toggle() const { return toggle; }

    // "element" takes "activeSize" while the card is selected, else "defaultSize"; "border" is seen while it is
    // selected, "shadow" while it isn't, and "lock" while the room has another specialization. "title" is its name, on
    // a tag.
    static void Describe(Engine::Description<SpecializationCard>& d);

protected:
    void OnCreate() override;
    void OnStart() override;

private:
    void UpdateView();

    Engine::Ref<Engine::Rectangle> element;
    Engine::Vector2 defaultSize, activeSize;
    Engine::Ref<Engine::Icon> icon;
    Engine::Ref<Engine::SceneObject> lock, border, shadow;
    Engine::Ref<Korvane::Localization::LocalizeText> title;
    Engine::Toggle* toggle = nullptr;
    // Injected.
    View::ModuleSpecializations* specializations = nullptr;
    Data::SpecializationId* specializationId = nullptr;
};

} // namespace Game::UI
