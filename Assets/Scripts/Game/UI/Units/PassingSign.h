// A sign that comes over a unit's head while something lasts, made anew each time. There is one at a time.
#pragma once

#include "engine/scene/References.h"

namespace Engine {
class Scope;
class Template;
} // namespace Engine

namespace Game::UI {

class UnitOverlay;
class UnitOverlayElement;

class PassingSign {
public:
    // Takes the place of the one before. The template stands on a UnitOverlayElement, which is returned.
    UnitOverlayElement& Show(UnitOverlay& overlay, const Engine::Template& sign, Engine::Scope& scope);
    void Remove(UnitOverlay& overlay);

private:
    Engine::Ref<UnitOverlayElement> element;
};

} // namespace Game::UI
