// The back key of a phone, or Escape, as an event. Every listener hears every press: windows look for themselves
// whether it is meant for them.
#pragma once

#include "engine/runtime/Event.h"

namespace Core {

class InputController : public Engine::Trackable {
public:
    // Once for each press.
    Engine::Event<> OnBack;

    void Tick();
};

} // namespace Core
