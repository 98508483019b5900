// Keeps its object turned as its file says, whichever way that turns on which it stands: letters over somebody's head
// stay readable.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/scene/Component.h"

namespace Game::View {

class SteadyTurn final : public Engine::Component {
public:
    static void Describe(Engine::Description<SteadyTurn>& d) { d.Bases<Component>(); }

protected:
    void OnCreate() override { turn = Object().LocalRotation(); }
    void OnLateFrame() override { Object().SetRotation(turn); }

private:
    Engine::Quaternion turn;
};

} // namespace Game::View
