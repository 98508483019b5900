#include "packages/persistence/RegisterPersistence.h"

#include "packages/persistence/Storage.h"

namespace Korvane::Persistence {

void RegisterPersistence() {
    Engine::Class::Register<Storage>();
}

} // namespace Korvane::Persistence
