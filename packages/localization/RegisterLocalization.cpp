#include "packages/localization/RegisterLocalization.h"

#include "engine/canvas/InterfaceKeys.h"
#include "engine/canvas/Text.h"
#include "engine/scene/ObjectKeys.h"
#include "engine/scene/Operations.h"
#include "packages/localization/LocalizationTable.h"
#include "packages/localization/LocalizatorMenu.h"
#include "packages/localization/LocalizeImage.h"
#include "packages/localization/LocalizeText.h"

namespace Korvane::Localization {

void RegisterLocalization() {
    Engine::RegisterInterface();
    Engine::Class::Register<LocalizationTable, LocalizeText, LocalizeImage, Example>();
    Engine::Operations::Register("ToggleLanguage", &Example::ToggleLanguage);
    // An empty key leaves the text alone, so that parts can offer labels that not everybody uses.
    Engine::ObjectKeys::Register("localize", [](Engine::SceneObject& object, const Engine::Json& key) {
        object.GetOrAdd<Engine::Rectangle>();
        object.GetOrAdd<Engine::Text>();
        if (!key.AsText().empty())
            object.GetOrAdd<LocalizeText>().SetID(key.AsText());
    });
}

} // namespace Korvane::Localization
