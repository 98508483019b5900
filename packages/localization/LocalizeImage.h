// Shows the icon of the player's language on the icon beside it.
#pragma once

#include "engine/scene/Component.h"
#include "packages/localization/SystemLanguage.h"

#include <map>
#include <string>

namespace Korvane::Localization {

class LocalizeImage : public Engine::Component {
public:
    void UpdateImage();
    static void Describe(Engine::Description<LocalizeImage>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::map<SystemLanguage, std::string> sprites;
    std::string defaultSprite; // of all other languages
};

} // namespace Korvane::Localization
