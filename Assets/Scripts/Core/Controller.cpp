#include "Core/Controller.h"

#include "engine/runtime/Class.h"
#include "engine/runtime/Log.h"

namespace Core {

static std::string Line(const ControllerBase& controller, std::string_view message) {
    return Engine::Class::ShortNameOf(typeid(controller)) + ": " + std::string(message);
}

void ControllerBase::Log(std::string_view message) const {
    Engine::Log::Info(Line(*this, message));
}
void ControllerBase::Warn(std::string_view message) const {
    Engine::Log::Warning(Line(*this, message));
}
void ControllerBase::Error(std::string_view message) const {
    Engine::Log::Error(Line(*this, message));
}

} // namespace Core
