#include "engine/runtime/Settings.h"

#include "engine/runtime/Program.h"
#include "engine/runtime/Value.h"

namespace Engine {

Settings::Settings() {
    const std::string& text = Program::Current().Options().settings;
    if (text.empty())
        return;
    settings = Json::Parse(text, "the settings");
    if (!settings.IsObject())
        throw std::runtime_error("the settings: an object is needed, such as {\"saves\": \"plain\"}");
}

template <class T>
T Settings::Get(std::string_view name, T otherwise, T (*read)(const Json&)) {
    const Json* const setting = Program::Part<Settings>().settings.Find(name);
    if (!setting || setting->IsNull())
        return otherwise;
    try {
        return read(*setting);
    } catch (const std::exception& failure) {
        DataError::Within("the settings." + std::string(name), failure);
    }
}

std::string Settings::Text(std::string_view name, std::string otherwise) {
    return Get<std::string>(name, std::move(otherwise), [](const Json& setting) { return setting.AsText(); });
}

double Settings::Number(std::string_view name, double otherwise) {
    return Get<double>(name, otherwise, [](const Json& setting) { return setting.AsNumber(); });
}

} // namespace Engine
