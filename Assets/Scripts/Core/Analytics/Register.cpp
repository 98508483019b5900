#include "Core/Analytics/AnalyticsInfo.h"

namespace Core {

using Engine::Class;

void RegisterAnalytics() {
    Class::Register<AnalyticsInfo>();
}

} // namespace Core
