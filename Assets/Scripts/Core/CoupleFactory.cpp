#include "Core/CoupleFactory.h"

#include "engine/runtime/Class.h"

namespace Core {

void RefuseUnpairedInfo(const std::type_info& info) {
    throw std::invalid_argument("No controller is registered for " + Engine::Class::NameOf(info) + ".");
}

} // namespace Core
