// A component of a window that shows how the window goes.
#pragma once

namespace Core {

class IModalAnimationProvider {
public:
    virtual ~IModalAnimationProvider() = default;
    // Begins the animation and tells how many seconds it takes.
    virtual float Hide() = 0;
};

} // namespace Core
