#include "packages/publisher-services/Platform/KorvaneIDSettings.h"

#include "engine/runtime/Enum.h"
#include "engine/runtime/Letters.h"
#include "engine/runtime/Log.h"

namespace Korvane::Services {

using namespace Engine;

const KorvaneIDSettings& KorvaneIDSettings::Current() {
    static constexpr char Path[] = "KorvaneIDSettings";
    if (!Assets::Exists(Path)) {
        Log::Error("Local Token values could not be deserialized. Ad values can't be initialized");
        Assets::Add(Path, Make<KorvaneIDSettings>());
    }
    return *Assets::Load<KorvaneIDSettings>(Path);
}

std::string KorvaneIDSettings::GetTokenByName(std::string_view name) const {
    const std::string key = ToLower(name);
    const auto ours = std::ranges::find(platforms, "google_play", &BundleData::platform);
    const std::string* token = ours == platforms.end() ? nullptr : ours->params.Find(key);
    if (!token)
        token = params.Find(key);
    return token ? *token : "";
}

std::string KorvaneIDChecker::GetTokenByType(TokenType type) {
    return KorvaneIDSettings::Current().GetTokenByName(EnumName(type));
}

void KorvaneIDSettings::BundleData::Describe(Description<BundleData>& d) {
    d.Authored<&BundleData::bundle, &BundleData::platform, &BundleData::params>();
}

void KorvaneIDSettings::Describe(Description<KorvaneIDSettings>& d) {
    d.Bases<Asset>();
    d.Authored<&KorvaneIDSettings::platforms, &KorvaneIDSettings::params>();
}

} // namespace Korvane::Services
