/*
 * Reads the run's settings from one JSON object and answers questions about them by name. The
 * static functions share the one Settings instance, which they find as a part of the current
 * Program. Text, Number and Flag go through Get, where a value of the wrong kind throws. Addresses
 * and secrets go through Checked, where an unfit value becomes an empty text with a warning, so
 * the run goes on.
 */
#include "engine/runtime/Settings.h"

#include "engine/runtime/Address.h"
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
    // A null member counts as not told: {"volume": null} gives the fallback.
    if (!setting || setting->IsNull())
        return otherwise;
    try {
        return read(*setting);
    } catch (const std::exception& failure) {
        // Within doesn't return, so no value is needed after it. The failure then names its place,
        // such as "the settings.volume".
        DataError::Within("the settings." + std::string(name), failure);
    }
}

std::string Settings::Text(std::string_view name, std::string otherwise) {
    // The type is named because it can't be deduced from a lambda.
    return Get<std::string>(name, std::move(otherwise), [](const Json& setting) { return setting.AsText(); });
}

double Settings::Number(std::string_view name, double otherwise) {
    return Get<double>(name, otherwise, [](const Json& setting) { return setting.AsNumber(); });
}

bool Settings::Flag(std::string_view name, bool otherwise) {
    return Get<bool>(name, otherwise, [](const Json& setting) { return setting.AsBool(); });
}

bool Settings::IsTold(std::string_view name) {
    const Json* const setting = Program::Part<Settings>().settings.Find(name);
    return setting && !setting->IsNull();
}

// What begins with "local:" is answered within the program.
static bool IsOpenable(std::string_view address) {
    return address.starts_with("local:") || IsSafeAddress(address);
}
static constexpr char Openable[] = "an address with https://";

std::string Settings::Address(std::string_view name, const std::string& otherwise) {
    return Checked(name, Told(name, otherwise), IsOpenable, Openable);
}

std::string Settings::MailAddress(std::string_view name, const std::string& otherwise) {
    return Checked(name, Told(name, otherwise), IsMailAddress, "a mail address");
}

std::string Settings::Secret(std::string_view name) {
    const auto any = [](std::string_view) { return true; };
    return Checked(name, Told(name, ""), any, "a text");
}

// Entries are checked one by one under names such as "pages.English": a bad one is warned of and
// left out while the others stay. An empty text is left out silently.
std::vector<std::pair<std::string, std::string>> Settings::Addresses(std::string_view name) {
    std::vector<std::pair<std::string, std::string>> addresses;
    const Json* const setting = Program::Part<Settings>().settings.Find(name);
    if (!setting || setting->IsNull())
        return addresses;
    if (!setting->IsObject())
        Refuse(name, "an object with addresses");
    else
        for (const auto& [key, address] : setting->Members())
            if (std::string checked = Checked(std::string(name) + "." + key, address, IsOpenable, Openable);
                !checked.empty())
                addresses.emplace_back(key, std::move(checked));
    return addresses;
}

Json Settings::Told(std::string_view name, const std::string& otherwise) {
    // The fallback becomes JSON too, so Checked tests it like a told value.
    return IsTold(name) ? *Program::Part<Settings>().settings.Find(name) : Json(otherwise);
}

// The warning leaves the text out: secrets may stand in it.
std::string Settings::Checked(std::string_view name, const Json& setting, bool (*isFit)(std::string_view),
                              const char* needed) {
    // An empty text passes without a warning, as it means that there is none.
    if (setting.IsText() && (setting.AsText().empty() || isFit(setting.AsText())))
        return setting.AsText();
    // What is refused gives an empty text, not the caller's fallback.
    Refuse(name, needed);
    return "";
}

void Settings::Refuse(std::string_view name, std::string_view needed) {
    // emplace reports whether the name is new, so repeated reads warn once.
    if (Program::Part<Settings>().refused.emplace(name).second)
        Log::Warning("the settings." + std::string(name) + " counts as empty: it needs " + std::string(needed));
}

} // namespace Engine
