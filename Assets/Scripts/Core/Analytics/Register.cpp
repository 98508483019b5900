#include "Core/Analytics/AnalyticalComponents.h"
#include "Core/Analytics/AnalyticsInfo.h"
#include "engine/scene/Operations.h"

namespace Core {

using Engine::Class;
using Engine::Operations;

void RegisterAnalytics() {
    Class::Register<AnalyticsInfo, AnalyticalBehaviour, AnalyticalManualEvent, AnalyticalManualProperty,
                    AnalyticalTradeButton, PurchaseSource>();
    Operations::Register("LogEvent", &AnalyticalManualEvent::LogEvent);
    Operations::Register("LogEventOf", &AnalyticalManualEvent::LogEventOf);
    Operations::Register("IncProperty", &AnalyticalManualProperty::IncProperty);
    Operations::Register("DecProperty", &AnalyticalManualProperty::DecProperty);
    Operations::Register("Set", &AnalyticalManualProperty::Set);
}

} // namespace Core
