// Knows where on the screen each kind of money is counted. Rewards fly there, and windows can lift a counter above
// themselves, so that the player sees it change.
#pragma once

#include "engine/scene/References.h"

#include <map>
#include <string>

namespace Engine {
class Canvas;
class Rectangle;
} // namespace Engine

namespace Game::UI {

class ParamsUITargetProvider : public Engine::Component {
public:
    // The first one stands in for all that have no counter of their own.
    void RegisterTargetAsDefault(Engine::Rectangle& target);
    // Throws std::logic_error when the name has a counter that still exists.
    void RegisterTarget(const std::string& param, Engine::Rectangle& target);
    // None when the name has no counter and there is no default.
    Engine::Rectangle* GetTarget(const std::string& param) const;

    // Draws the counter above that window until it is hidden again; meanwhile it takes no touches.
    void ShowTarget(const Engine::Canvas* parent, const std::string& param);
    void HideTarget(const std::string& param);
    void HideAllTargets();

    static void Describe(Engine::Description<ParamsUITargetProvider>& d);

private:
    static void Lower(Engine::Canvas* canvas);

    std::map<std::string, Engine::Ref<Engine::Rectangle>> paramsPositions;
    std::map<std::string, Engine::Ref<Engine::Canvas>> overrideCanvases;
    Engine::Ref<Engine::Rectangle> defaultTarget;
};

} // namespace Game::UI
