#include "Game/UI/Params/ParamUI.h"

#include "Core/Extensions/ColorExtensions.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "Game/Data/StyleInfo.h"
#include "engine/canvas/Icon.h"
#include "engine/canvas/Text.h"
#include "engine/runtime/Format.h"
#include "packages/helpers/Utils/Const.h"
#include "packages/localization/Localizator.h"

#include <cmath>

namespace Game::UI {

using Data::LinkedParamPurpose;
using Data::ParamCharge;
using Data::ParamInfo;

Engine::Text& ParamUI::Label() {
    if (!label)
        label = &Object().GetOrAdd<Engine::Text>();
    return *label;
}

std::string ParamUI::LocalizeParamId(const Data::ParamId& id) {
    using namespace Korvane::Localization;
    return Localizator::Get(id.ToLocalizationId(), CaseType::Capitalize);
}

std::string ParamUI::WithIcon(const ParamInfo& info, const std::string& text) {
    Say(nameLabel, LocalizeParamId(*info.id));
    if (!icon)
        return info.FormatLabel(text);
    icon->SetName(info.icon);
    return text;
}

void ParamUI::Show(const Data::ParamId& id) {
    const ParamInfo* const info = paramsInfo->TryGet(&id);
    Label().SetText(info ? WithIcon(*info, LocalizeParamId(id)) : LocalizeParamId(id));
}

void ParamUI::Show(const Data::ParamId& id, const std::string& text) {
    const ParamInfo* const info = paramsInfo->TryGet(&id);
    Label().SetText(info ? WithIcon(*info, text) : LocalizeParamId(id) + "=" + text);
}

void ParamUI::Show(const Data::ParamId& id, double value) {
    const ParamInfo* const info = paramsInfo->TryGet(&id);
    Label().SetText(info ? WithIcon(*info, info->FormatValue(value))
                         : Engine::Format("{0}={1}", LocalizeParamId(id), value));
}

void ParamUI::ShowGain(const Data::ParamId& id, double gain) {
    Show(id);
    if (const ParamInfo* const info = paramsInfo->TryGet(&id))
        Label().SetText(Label().GetText() + FormatChange(*info, 0, gain, false, true));
}

void ParamUI::Show(const Data::ParamId& id, double currentValue, double nextValue, bool multiplier,
                   std::optional<Engine::Color> baseColor, bool darkChangeColors) {
    if (baseColor)
        Label().SetColor(*baseColor);
    Show(id, currentValue);
    if (const ParamInfo* const info = paramsInfo->TryGet(&id))
        Label().SetText(Label().GetText() + FormatChange(*info, currentValue, nextValue, multiplier, darkChangeColors));
}

std::string ParamUI::FormatChange(const ParamInfo& info, double currentValue, double nextValue, bool multiplier,
                                  bool darkChangeColors) const {
    if (multiplier && currentValue == 0)
        return {}; // nothing is so many times as much as nothing
    const double change = multiplier ? nextValue / currentValue : nextValue - currentValue;
    const double unchanged = multiplier ? 1 : 0;
    if (std::abs(change - unchanged) <= Korvane::Helpers::Const::Tiny)
        return {};
    const bool isGood = (change > unchanged) != (info.charge == ParamCharge::Negative);
    const Engine::Color& good = darkChangeColors ? styleInfo->darkPositiveTextColor : styleInfo->positiveTextColor;
    const Engine::Color& bad = darkChangeColors ? styleInfo->darkNegativeTextColor : styleInfo->negativeTextColor;
    constexpr const char* ZeroWidthSpace = "\u200B"; // a number below 0 brings its own sign
    const char* const sign = multiplier ? "x" : change > 0 ? "+" : ZeroWidthSpace;
    // What a generator makes is read like what it makes it of.
    const ParamInfo* const generator = paramsInfo->TryGet(info.TryGet(LinkedParamPurpose::Generator));
    return Engine::Format(" <color=#{0}>{1}{2}", Core::ToOpaqueHex(isGood ? good : bad), sign,
                          (generator ? generator : &info)->FormatValue(change));
}

void ParamUI::Describe(Engine::Description<ParamUI>& d) {
    d.Bases<Component>();
    d.Authored<&ParamUI::label, &ParamUI::nameLabel, &ParamUI::icon>();
    d.Injected(&ParamUI::paramsInfo, &ParamUI::styleInfo);
}

} // namespace Game::UI
