// Makes the classes of this folder known to content files.
#pragma once

namespace Korvane::Persistence {

void RegisterPersistence();

} // namespace Korvane::Persistence
