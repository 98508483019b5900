/*
 * Each request or event becomes one line in the Journal under the service's name, and an event
 * also carries the user properties set since the last one.
 */
#include "packages/publisher-services/Analytics/ClientLibrary.h"

#include "engine/device/Journal.h"
#include "engine/runtime/Program.h"

namespace Korvane::Services {

using Engine::Json;

void ClientLibrary::Ask(std::string_view request, const Json::Object& details) {
    Json::Object line{{"request", request}};
    line.insert(line.end(), details.begin(), details.end());
    Engine::Program::Part<Engine::Journal>().Write(service, line);
}

void ClientLibrary::LogEvent(const std::string& name, const AnalyticsProperties& properties) {
    Json::Object line{{"event", name}};
    if (!properties.IsEmpty())
        line.push_back({"properties", AsJson(properties)});
    // The exchange empties `changed`, so a change is told once; Ask leaves it waiting.
    if (!changed.IsEmpty())
        line.push_back({"user", AsJson(std::exchange(changed, {}))});
    Engine::Program::Part<Engine::Journal>().Write(service, line);
}

} // namespace Korvane::Services
