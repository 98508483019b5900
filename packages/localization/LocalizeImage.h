// Shows the icon of the player's language on the icon beside it.
#pragma once

#include "engine/scene/Component.h"
#include "packages/localization/SystemLanguage.h"

#include <map>
#include <ranges>
#include <string>

namespace Korvane::Localization {

class LocalizeImage : public Engine::Component {
public:
    // Shown to all who speak another language than these.
    const std::string& DefaultSprite() const { return defaultSprite; }
    void SetDefaultSprite(std::string name);
    // Each language has its icon at the same position.
    auto Languages() const { return std::views::keys(sprites); }
    auto Sprites() const { return std::views::values(sprites); }
    // The position of the language; -1 when it has no icon of its own.
    int HasTranslations(SystemLanguage language) const;

    void UpdateImage();
    static void Describe(Engine::Description<LocalizeImage>& d);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    std::map<SystemLanguage, std::string> sprites;
    std::string defaultSprite;
};

} // namespace Korvane::Localization
