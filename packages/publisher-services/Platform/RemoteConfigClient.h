// Texts by key that the publisher can change while the game is out. Stands in for the event service's own client: the
// texts are an object at the address "remoteConfig"; without one there are no keys.
#pragma once

#include "engine/runtime/Event.h"
#include "engine/runtime/OrderedMap.h"
#include "engine/runtime/Task.h"

namespace Korvane::Services {

class RemoteConfigClient : public Engine::Trackable {
public:
    using Texts = Engine::OrderedMap<std::string, std::string>;

    // Whether it could be had. The texts of before stay when it couldn't.
    Engine::Task<bool> FetchAndActivate();
    const Texts& Active() const { return active; }

private:
    Texts active;
};

} // namespace Korvane::Services
