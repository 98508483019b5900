/*
 * Turns the argument lists of the short event calls into a property map and passes it to the
 * virtual overloads.
 */
#include "packages/publisher-services/IKorvane.h"

#include <stdexcept>

namespace Korvane::Services {

static AnalyticsProperties ToProperties(const IKorvane::Arguments& args) {
    AnalyticsProperties properties;
    // With "level" = 1 and "level" = 2 the second Add fails, and the exception leaves before
    // anything is sent.
    for (const auto& [name, value] : args)
        if (!properties.Add(name, value).second)
            throw std::invalid_argument("Two arguments of an event are called '" + name + "'.");
    return properties;
}

void IKorvane::SendEvent(const std::string& name, const Networks& targetNetworks, const Arguments& args) {
    if (!args.empty())
        SendEvent(name, ToProperties(args), targetNetworks);
}

void IKorvane::SendEventForced(const std::string& name, const Networks& targetNetworks, const Arguments& args) {
    if (!args.empty())
        SendEventForced(name, ToProperties(args), targetNetworks);
}

} // namespace Korvane::Services
