// The time server inside the program, for games without a network. It answers by the program's own clock.
#pragma once

#include "engine/runtime/Lifetime.h"

namespace Core {

class TimeServer : public Engine::Trackable {
public:
    static constexpr char Address[] = "local:/timestamp.php";

    TimeServer();
};

} // namespace Core
