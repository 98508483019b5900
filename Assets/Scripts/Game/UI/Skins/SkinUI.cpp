#include "Game/UI/Skins/SkinUI.h"

#include "Game/Data/Skins/SkinsInfo.h"
#include "engine/canvas/Shape.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

namespace Game::UI {

void SkinUI::Show(const Data::SkinInfo& skin, bool isUnlocked) {
    const auto write = [](const auto& text, const std::string& key) {
        if (!text)
            return;
        text->Object().SetActive(!key.empty());
        if (!key.empty())
            text->SetID(key);
    };
    write(groupTitle, skin.group->ToLocalizationId());
    write(title, isUnlocked ? skin.id->ToLocalizationId() : lockedString);
    write(description, isUnlocked                  ? skin.id->ToLocalizationDescriptionId()
                       : skin.rarityId->IsEarned() ? earnedDescription
                                                   : lockedDescription);
    write(rarityName, skin.rarityId->ToLocalizationId());
    if (rarityTag)
        rarityTag->SetBox("tag." + skin.rarityId->Color());
    if (background)
        background->SetBox("view." + (isUnlocked ? skin.rarityId->Color() : "off"));
    Korvane::Helpers::Show(locked, !isUnlocked);
    for (Engine::SceneObject* const before : std::vector(icon->Children()))
        before->Destroy();
    (isUnlocked ? skin.icon : lockedIcon).Make(*icon);
}

void SkinUI::Describe(Engine::Description<SkinUI>& d) {
    d.Bases<Component>();
    d.Authored<&SkinUI::icon, &SkinUI::locked, &SkinUI::lockedIcon, &SkinUI::rarityTag, &SkinUI::background,
               &SkinUI::rarityName, &SkinUI::groupTitle, &SkinUI::title, &SkinUI::description, &SkinUI::lockedString,
               &SkinUI::lockedDescription, &SkinUI::earnedDescription>();
}

} // namespace Game::UI
