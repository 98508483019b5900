#include "Game/UI/Params/ParamsUITargetProvider.h"

#include "engine/canvas/Canvas.h"

#include <stdexcept>

namespace Game::UI {

using Engine::Canvas;
using Engine::Rectangle;

void ParamsUITargetProvider::RegisterTargetAsDefault(Rectangle& target) {
    if (!defaultTarget)
        defaultTarget = &target;
}

void ParamsUITargetProvider::RegisterTarget(const std::string& param, Rectangle& target) {
    auto& known = paramsPositions[param];
    if (known)
        throw std::logic_error("'" + param + "' is counted at " + known->Object().Path() + " already.");
    known = &target;
}

Rectangle* ParamsUITargetProvider::GetTarget(const std::string& param) const {
    const auto known = paramsPositions.find(param);
    return known != paramsPositions.end() && known->second ? known->second.Get() : defaultTarget.Get();
}

void ParamsUITargetProvider::ShowTarget(const Canvas* parent, const std::string& param) {
    Rectangle* const target = GetTarget(param);
    if (!target || !parent)
        return;
    Canvas& canvas = target->Object().GetOrAdd<Canvas>();
    canvas.overridesSorting = true;
    canvas.sortingOrder = parent->Order() + 1;
    canvas.takesTouches = false;
    overrideCanvases.try_emplace(param, &canvas);
}

void ParamsUITargetProvider::HideTarget(const std::string& param) {
    if (const auto lifted = overrideCanvases.extract(param))
        Lower(lifted.mapped().Get());
}

void ParamsUITargetProvider::HideAllTargets() {
    for (const auto& [param, canvas] : std::exchange(overrideCanvases, {}))
        Lower(canvas.Get());
}

void ParamsUITargetProvider::Lower(Canvas* canvas) {
    if (!canvas)
        return;
    canvas->overridesSorting = false;
    canvas->takesTouches = true;
}

void ParamsUITargetProvider::Describe(Engine::Description<ParamsUITargetProvider>& d) {
    d.Bases<Component>();
}

} // namespace Game::UI
