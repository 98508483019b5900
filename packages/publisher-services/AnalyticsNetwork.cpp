#include "packages/publisher-services/AnalyticsNetwork.h"

#include "engine/runtime/Format.h"

namespace Korvane::Services {

using Engine::Json;

static Json JsonOf(const std::vector<std::string>& texts) {
    return Json::List(texts.begin(), texts.end());
}
static Json JsonOf(float number) {
    return double(number);
}
static Json JsonOf(const auto& value) {
    return value;
}

static std::string TextOf(const std::vector<std::string>& texts) {
    std::string all;
    for (const std::string& text : texts)
        all.append(all.empty() ? "" : " ").append(text);
    return all;
}
static std::string TextOf(const auto& value) {
    return Engine::Format("{0}", value);
}

Json AsJson(const AnalyticsValue& value) {
    return std::visit([](const auto& known) { return JsonOf(known); }, value);
}

Json AsJson(const AnalyticsProperties& properties) {
    Json::Object members;
    members.reserve(properties.Count());
    for (const auto& [name, value] : properties)
        members.push_back({name, AsJson(value)});
    return members;
}

std::string AsText(const AnalyticsValue& value) {
    return std::visit([](const auto& known) { return TextOf(known); }, value);
}

} // namespace Korvane::Services
