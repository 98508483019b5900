// A module whose look the player chooses.
#pragma once

#include "Game/Data/Ids/Descriptors.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

#include <memory>

namespace Game::Controller {

class ModuleDecoratorController : public Engine::Trackable {
public:
    using Name = Korvane::Helpers::ReactiveValue<std::string>;

    // The name of a module that nobody has decorated.
    static constexpr const char* DefaultDecor = "Default";

    // All decorators of one kind of module share the saved name.
    ModuleDecoratorController(Data::ModuleDescriptor descriptor, std::shared_ptr<Name> decorName)
        : descriptor(std::move(descriptor)), decorName(std::move(decorName)) {}

    const Data::ModuleDescriptor& Descriptor() const { return descriptor; }
    Korvane::Helpers::IReadOnlyReactive<std::string>& DecorName() { return *decorName; }
    void Upgrade(const std::string& newDecorName) { decorName->Set(newDecorName); }

private:
    Data::ModuleDescriptor descriptor;
    std::shared_ptr<Name> decorName;
};

} // namespace Game::Controller
