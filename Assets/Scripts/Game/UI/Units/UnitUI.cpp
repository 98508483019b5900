#include "Game/UI/Units/UnitUI.h"

#include "Game/Controller/Skins/SkinsController.h"
#include "Game/Controller/Units/UnitController.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/Units/UnitInfo.h"
#include "Game/UI/Units/Portrait.h"
#include "Game/View/Units/UnitView.h"
#include "engine/canvas/Icon.h"
#include "packages/helpers/Extensions/ExtensionsObject.h"
#include "packages/localization/LocalizeText.h"

#include <algorithm>

namespace Game::UI {

using Korvane::Helpers::Show;
using Korvane::Localization::LocalizeText;

void UnitUI::OnStart() {
    const Data::UnitInfo& info = unitView->Unit().Info();
    if (icon)
        icon->SetName(info.Icon());
    const Engine::Template& portrait = unitView->Portrait();
    if (avatar && portrait)
        ShowPortrait(portrait, *avatar, skins->TryGetGroupSkin(*info.Group()).get());
    Show(avatarUI, bool(portrait));

    const auto write = [](const Engine::Ref<LocalizeText>& label, const Engine::Ref<Engine::SceneObject>& place,
                          const std::string& key) {
        Say(label, key);
        Show(place, Korvane::Localization::Localizator::IsLocalizable(key));
    };
    write(nameLabel, nameUI, info.unit->ToLocalizationId());
    write(descriptionLabel, descriptionUI, info.unit->ToLocalizationDescriptionId());
    Say(groupLabel, info.Group()->ToLocalizationId());

    for (const ParamLabels& each : paramLabels) {
        const auto effect = std::ranges::find(info.stay, each.ParamId(), &Data::ParamEffect::param);
        const Data::ParamInfo* const param = paramsInfo->TryGet(each.ParamId());
        const bool isKnown = effect != info.stay.end() && param;
        each.Label()->Object().SetActive(isKnown);
        if (isKnown)
            each.Label()->SetArgument(0, param->FormatValue(effect->value));
    }
}

void UnitUI::ParamLabels::Describe(Engine::Description<ParamLabels>& d) {
    d.Authored<&ParamLabels::param, &ParamLabels::label>();
}

void UnitUI::Describe(Engine::Description<UnitUI>& d) {
    d.Bases<Component>();
    d.Authored<&UnitUI::icon, &UnitUI::avatar, &UnitUI::avatarUI, &UnitUI::nameLabel, &UnitUI::nameUI,
               &UnitUI::descriptionLabel, &UnitUI::descriptionUI, &UnitUI::groupLabel, &UnitUI::paramLabels>();
    d.Injected(&UnitUI::unitView, &UnitUI::paramsInfo, &UnitUI::skins);
}

} // namespace Game::UI
