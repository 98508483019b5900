#pragma once

namespace Game::View {

// Marks components of modules that bring a mechanic of their own. The module's window gets them along with its view.
class ICustomModuleMechanic {
public:
    virtual ~ICustomModuleMechanic() = default;
};

} // namespace Game::View
