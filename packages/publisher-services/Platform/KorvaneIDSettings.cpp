/*
 * Looks up ids by name in a table that is loaded when TokenInformation is made. GetTokenByType
 * turns an enumerator into its name, and GetTokenByName lowers that to the key, so AdMob_Banner is
 * found under "admob_banner". Renaming an enumerator therefore changes the key that the table must
 * have.
 */
#include "packages/publisher-services/Platform/KorvaneIDSettings.h"

#include "engine/runtime/Enum.h"
#include "engine/runtime/Letters.h"
#include "engine/runtime/Program.h"
#include "engine/runtime/Words.h"

namespace Korvane::Services {

using namespace Engine;

void TokenInformation::Read() {
    try {
        Log::Info("TokenInformation ParseJSON");
        table = Assets::Load<KorvaneIDSettings>("KorvaneIDSettings");
        // A table that carries an error is logged but still used.
        if (!table->error.empty())
            Log::Error("The publisher's ids: " + table->error);
    } catch (const std::exception& failure) {
        // An empty table takes the place of the unreadable one, so lookups never meet a null
        // pointer.
        table = Make<KorvaneIDSettings>();
        Log::Exception(failure, "Local Token values could not be deserialized. Ad values can't be initialized");
    }
}

// The tools write some ids as numbers, and null for none.
static std::string TextOf(const Json* token) {
    // The number 12345 comes out as "12345", since Dump writes the value as JSON.
    return !token || token->IsNull() ? "" : token->IsText() ? token->AsText() : token->Dump();
}

std::string TokenInformation::GetTokenByName(std::string_view name) const {
    const std::string key = ToLower(name);
    // The platform is fixed to Google Play here, and its first entry counts.
    const auto ours =
        std::ranges::find(table->platforms, PlatformType::GooglePlay, &KorvaneIDSettings::BundleData::Type);
    const Json* token = ours == table->platforms.end() ? nullptr : ours->params.Find(key);
    // Null counts as missing and falls back to the shared value. An empty text doesn't: it is
    // returned as it is.
    if (!token || token->IsNull())
        token = table->params.Find(key);
    return TextOf(token);
}

std::string KorvaneIDChecker::GetTokenByType(TokenType type) {
    return Program::Part<TokenInformation>().GetTokenByName(EnumName(type));
}

PlatformType KorvaneIDSettings::BundleData::Type() const {
    return platform == "google_play" ? PlatformType::GooglePlay
           : platform == "appstore"  ? PlatformType::AppStore
           : platform == "amazon"    ? PlatformType::Amazon
                                     : PlatformType::Unknown;
}

void KorvaneIDSettings::BundleData::Validate() {
    bundle = std::string(Trimmed(bundle));
}

void KorvaneIDSettings::BundleData::Describe(Description<BundleData>& d) {
    d.Authored<&BundleData::bundle, &BundleData::platform, &BundleData::params>();
}

void KorvaneIDSettings::Describe(Description<KorvaneIDSettings>& d) {
    d.Bases<Asset>();
    d.Authored<&KorvaneIDSettings::platforms, &KorvaneIDSettings::params, &KorvaneIDSettings::error>();
}

} // namespace Korvane::Services
