/*
 * Looks a text up by its key in the consent table for the device's language, and writes it on the
 * object's text each time the component is enabled.
 */
#include "packages/publisher-services/Consent/KorvaneConsentSimpleLocalizer.h"

#include "engine/canvas/Text.h"
#include "engine/runtime/Enum.h"
#include "engine/runtime/Letters.h"
#include "packages/localization/Localizator.h"

namespace Korvane::Services {

using namespace Localization;

std::string KorvaneConsentSimpleLocalizer::Translate(const std::string& key, const std::string& english) {
    const auto translations = Localizator::GetAllValuesForKey(key, "consent");
    const auto own = translations.find(DeviceLanguage());
    return own == translations.end() ? english : own->second;
}

void KorvaneConsentSimpleLocalizer::OnEnable() {
    Engine::Text* const text = Object().Get<Engine::Text>();
    // The enumerator's own name is the key, so renaming one loses its translations. The empty
    // fallback tells that nothing was found, and the authored text is left alone.
    const std::string own = Translate(std::string(Engine::EnumName(id)), "");
    if (text && !own.empty())
        text->SetText(uppercase ? Engine::ToUpper(own) : own);
}

void KorvaneConsentSimpleLocalizer::Describe(Engine::Description<KorvaneConsentSimpleLocalizer>& d) {
    d.Bases<Component>();
    d.Authored<&KorvaneConsentSimpleLocalizer::id, &KorvaneConsentSimpleLocalizer::uppercase>();
}

} // namespace Korvane::Services
