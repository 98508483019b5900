#include "Game/UI/Locations/LocationParamUI.h"

#include "Core/Extensions/ColorExtensions.h"
#include "Game/Controller/Locations/LocationController.h"
#include "Game/Controller/Params/IParam.h"
#include "Game/Controller/Params/IParamsContainer.h"
#include "Game/Data/Params/ParamInfo.h"
#include "Game/Data/StyleInfo.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"

#include <cmath>

namespace Game::UI {

void LocationParamUI::OnStart() {
    label = Object().Get<Engine::Text>();
    param = location->Params().TryGetParam(paramId);
    if (!label || !param)
        return;
    if (const Data::ParamId* const id = param->Info()->TryGet(Data::LinkedParamPurpose::Capacity))
        capacity = location->Params().TryGetParam(id);
    if (capacity)
        capacity->OnChanged.AddListener(this, &LocationParamUI::UpdateValue);
    param->Watch(this, &LocationParamUI::UpdateValue);
}

void LocationParamUI::UpdateValue() {
    const Data::ParamInfo& info = *param->Info();
    const double value = *param;
    const std::string text =
        capacity ? info.FormatValue(std::abs(value)) + "/" + capacity->FormattedValue() : info.FormatValue(value);
    const bool isBad = (info.charge == Data::ParamCharge::Negative) != (value < 0);
    const Engine::Color& color = isBad ? styleInfo->negativeTextColor : styleInfo->positiveTextColor;
    label->SetText(overrideLabelFormat.empty()
                       ? info.FormatLabel(text)
                       : Engine::Format(overrideLabelFormat, text, "#" + Core::ToOpaqueHex(color)));
}

void LocationParamUI::Describe(Engine::Description<LocationParamUI>& d) {
    d.Bases<Component>();
    d.Authored<&LocationParamUI::paramId, &LocationParamUI::overrideLabelFormat>();
    d.Injected(&LocationParamUI::location, &LocationParamUI::styleInfo);
}

} // namespace Game::UI
