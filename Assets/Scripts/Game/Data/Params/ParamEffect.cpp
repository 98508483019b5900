#include "Game/Data/Params/ParamEffect.h"

#include "Core/Extensions/ColorExtensions.h"
#include "Core/Extensions/To.h"
#include "Game/Data/Params/ParamsInfo.h"
#include "engine/runtime/Format.h"
#include "engine/runtime/Words.h"

#include <cmath>

namespace Game::Data {

std::optional<ParamEffect> ParamEffect::TryParse(ParamId* param, std::string_view text, double valueMultiplier) {
    const std::optional<double> number = Core::To::Double(text);
    if (!param || !number || !std::isfinite(*number))
        return std::nullopt;
    return ParamEffect{param, Engine::Trimmed(text).ends_with('%'), *number * valueMultiplier};
}

std::string ParamEffect::ToString() const {
    return Engine::Format("{0}={1}", *param, value);
}

const ParamEffect* ParamEffects::TryGet(const ParamId* param) const& {
    const auto found = std::ranges::find(effects, param, &ParamEffect::param);
    return found == effects.end() ? nullptr : &*found;
}

std::string ParamEffects::Format(const ParamsInfo& infos, const Engine::Color& positiveColor,
                                 const Engine::Color& negativeColor) const {
    std::string text;
    for (const ParamEffect& effect : effects) {
        const ParamInfo* const info = infos.TryGet(effect.param);
        if (!info)
            continue;
        const std::string color = Core::ToHex(effect.value >= 0 ? positiveColor : negativeColor);
        text.insert(0, info->FormatLabel(Engine::Format("<color=#{1}>{0:+#;-#;0}</color>  ", effect.value, color)));
    }
    return text;
}

void ParamEffect::Describe(Engine::Description<ParamEffect>& d) {
    d.Authored<&ParamEffect::param, &ParamEffect::isMultiplier, &ParamEffect::value>();
}

void ParamEffects::Describe(Engine::Description<ParamEffects>& d) {
    d.Authored<&ParamEffects::effects>();
}

} // namespace Game::Data
