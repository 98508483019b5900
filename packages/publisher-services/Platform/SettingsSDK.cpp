/*
 * Finds the addresses of services and documents through one settings asset. An address is asked of
 * the run's settings, with the authored one as fallback, while a document tries the labels first.
 */
#include "packages/publisher-services/Platform/SettingsSDK.h"

#include "engine/runtime/Letters.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Settings.h"

namespace Korvane::Services {

using namespace Engine;

const SettingsSDK& SettingsSDK::Current() {
    static constexpr char Path[] = "SettingsSDK";
    // Without an authored asset a default one is added, so that the Load below has something to
    // find.
    if (!Assets::Exists(Path))
        Assets::Add(Path, Make<SettingsSDK>());
    return *Assets::Load<SettingsSDK>(Path);
}

std::string SettingsSDK::Address(const std::string& name) {
    const std::string* const authored = Current().addresses.Find(name);
    return Settings::Address(name, authored ? *authored : "");
}

std::string SettingsSDK::Document(const std::string& name) {
    const std::string application = ToLower(Program::Current().Options().applicationId);
    // The first prefix that fits wins, so a longer one must stand before a shorter one that it
    // begins with. Only the id is lowered: prefixes must be written in lower case.
    for (const Label& label : Current().labels)
        if (application.starts_with(label.prefix))
            return label.document;
    return Address(name);
}

void SettingsSDK::Label::Describe(Description<Label>& d) {
    d.Authored<&Label::prefix, &Label::document>();
}

void SettingsSDK::Describe(Description<SettingsSDK>& d) {
    d.Bases<Asset>();
    d.Authored<&SettingsSDK::addresses, &SettingsSDK::labels>();
}

} // namespace Korvane::Services
