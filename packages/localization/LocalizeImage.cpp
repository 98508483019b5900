#include "packages/localization/LocalizeImage.h"

#include "engine/canvas/Icon.h"
#include "packages/localization/Localizator.h"

namespace Korvane::Localization {

void LocalizeImage::SetDefaultSprite(std::string name) {
    defaultSprite = std::move(name);
    UpdateImage();
}

int LocalizeImage::HasTranslations(SystemLanguage language) const {
    const auto found = sprites.find(language);
    return found == sprites.end() ? -1 : int(std::distance(sprites.begin(), found));
}

void LocalizeImage::UpdateImage() {
    const auto sprite = sprites.find(Localizator::Language());
    if (Engine::Icon* const icon = Object().Get<Engine::Icon>())
        icon->SetName(sprite == sprites.end() ? defaultSprite : sprite->second);
}

void LocalizeImage::OnEnable() {
    Localizator::OnLanguageChanged().AddListener(this, &LocalizeImage::UpdateImage);
    UpdateImage();
}

void LocalizeImage::OnDisable() {
    Localizator::OnLanguageChanged().RemoveListener(this, &LocalizeImage::UpdateImage);
}

void LocalizeImage::Describe(Engine::Description<LocalizeImage>& d) {
    d.Bases<Component>();
    d.Authored<&LocalizeImage::sprites, &LocalizeImage::defaultSprite>();
}

} // namespace Korvane::Localization
