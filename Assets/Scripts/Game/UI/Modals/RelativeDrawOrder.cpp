#include "Game/UI/Modals/RelativeDrawOrder.h"

#include "engine/canvas/Canvas.h"

namespace Game::UI {

void RelativeDrawOrder::OnStart() {
    Engine::Canvas& canvas = Object().GetOrAdd<Engine::Canvas>();
    if (const Engine::Canvas* const relativeCanvas = canvas.Above()) {
        canvas.overridesSorting = true;
        canvas.sortingOrder = relativeCanvas->Order() + order;
    }
}

void RelativeDrawOrder::Describe(Engine::Description<RelativeDrawOrder>& d) {
    d.Bases<Component>();
    d.Authored<&RelativeDrawOrder::order>();
}

} // namespace Game::UI
