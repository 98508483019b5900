#include "packages/publisher-services/Consent/KorvaneConsentSimpleLocalizer.h"

#include "engine/canvas/Text.h"
#include "engine/runtime/Enum.h"
#include "engine/runtime/Letters.h"
#include "packages/localization/Localizator.h"

namespace Korvane::Services {

using namespace Localization;

void KorvaneConsentSimpleLocalizer::OnEnable() {
    Engine::Text* const text = Object().Get<Engine::Text>();
    const auto translations = Localizator::GetAllValuesForKey(std::string(Engine::EnumName(id)), "consent");
    const auto own = translations.find(DeviceLanguage());
    if (text && own != translations.end())
        text->SetText(uppercase ? Engine::ToUpper(own->second) : own->second);
}

void KorvaneConsentSimpleLocalizer::Describe(Engine::Description<KorvaneConsentSimpleLocalizer>& d) {
    d.Bases<Component>();
    d.Authored<&KorvaneConsentSimpleLocalizer::id, &KorvaneConsentSimpleLocalizer::uppercase>();
}

} // namespace Korvane::Services
