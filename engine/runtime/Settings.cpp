#include "engine/runtime/Settings.h"

#include "engine/runtime/Program.h"

namespace Engine {

Settings::Settings() {
    if (const std::string& text = Program::Current().Options().settings; !text.empty())
        settings = Json::Parse(text, "the settings");
}

const Json* Settings::Find(std::string_view name) {
    return Program::Part<Settings>().settings.Find(name);
}

std::string Settings::Text(std::string_view name, std::string otherwise) {
    const Json* const setting = Find(name);
    return setting ? setting->AsText() : otherwise;
}

} // namespace Engine
