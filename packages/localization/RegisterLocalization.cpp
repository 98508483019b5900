#include "packages/localization/RegisterLocalization.h"

#include "packages/localization/LocalizationTable.h"

namespace Korvane::Localization {

void RegisterLocalization() {
    Engine::Class::Register<LocalizationTable>();
}

} // namespace Korvane::Localization
