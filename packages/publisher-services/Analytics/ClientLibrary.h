// Stands in for the client library of an outside service, which computers don't have: it writes into the journal what
// it is asked, in that order.
#pragma once

#include "engine/runtime/Json.h"
#include "packages/publisher-services/AnalyticsNetwork.h"

namespace Korvane::Services {

class ClientLibrary {
public:
    explicit ClientLibrary(std::string service) : service(std::move(service)) {}

    void Ask(std::string_view request, const Engine::Json::Object& details = {});
    void LogEvent(const std::string& name, const AnalyticsProperties& properties = {});
    // The next event tells of it. The game's numbers change every second: a line for each would fill the disk.
    void SetUserProperty(const std::string& title, const AnalyticsValue& value) { changed.Set(title, value); }

private:
    std::string service;
    AnalyticsProperties changed;
};

} // namespace Korvane::Services
