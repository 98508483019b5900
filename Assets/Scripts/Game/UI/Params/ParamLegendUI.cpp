#include "Game/UI/Params/ParamLegendUI.h"

#include "Game/Data/Params/ParamsInfo.h"
#include "Game/UI/Params/ParamUI.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Text.h"

#include <algorithm>

namespace Game::UI {

void ParamLegendUI::Show(const Data::ParamId& id) {
    const Data::ParamInfo* const info = paramsInfo->TryGet(&id);
    if (!info)
        return;
    if (icon) {
        const auto own = std::ranges::find(colors, &id, &ParamColor::paramId);
        icon->SetName(info->icon);
        icon->SetColor(own == colors.end() ? info->iconColor : own->color);
    }
    Say(label, ParamUI::LocalizeParamId(id));
}

void ParamLegendUI::ParamColor::Describe(Engine::Description<ParamColor>& d) {
    d.Authored<&ParamColor::paramId, &ParamColor::color>();
}

void ParamLegendUI::Describe(Engine::Description<ParamLegendUI>& d) {
    d.Bases<Component>();
    d.Authored<&ParamLegendUI::icon, &ParamLegendUI::label, &ParamLegendUI::colors>();
    d.Injected(&ParamLegendUI::paramsInfo);
}

} // namespace Game::UI
