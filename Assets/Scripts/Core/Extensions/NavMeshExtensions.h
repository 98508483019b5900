// Walks that others can wait for.
#pragma once

#include "engine/runtime/Geometry.h"
#include "engine/runtime/Task.h"

namespace Engine {
class NavAgent;
}

namespace Core {

// Sends the agent there and ends when it has arrived, or come as near as it can. Cancelled on the way, the agent stops,
// unless somebody has sent it elsewhere meanwhile.
// An urgent walk sets out at once. When no way leads there it ends at once too, with an error in the log, and the agent
// stays on the way it was on.
Engine::Task<> GoAsync(Engine::NavAgent& self, Engine::Vector3 destination, Engine::CancellationToken ct,
                       bool urgentPath = false);

} // namespace Core
