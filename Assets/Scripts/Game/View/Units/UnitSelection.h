// The ring on the floor around a unit that the player looks at. It is as wide as the unit's body.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class ModelView;
}

namespace Game::View {

class UnitSelection final : public Engine::Component {
public:
    // "body": the model to encircle, unless given the one beside the ring; "baseRadius": of a body that the ring fits
    // as it is.
    static void Describe(Engine::Description<UnitSelection>& d);

protected:
    void OnCreate() override;
    void OnLateFrame() override;

private:
    Engine::Ref<Engine::ModelView> body;
    float baseRadius = 0.5f;
};

} // namespace Game::View
