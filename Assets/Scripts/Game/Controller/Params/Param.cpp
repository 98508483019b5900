#include "Game/Controller/Params/Param.h"

#include "Game/Data/Params/ParamEffect.h"
#include "Game/Data/Params/ParamInfo.h"

namespace Game::Controller {

void Param::Set(double next) {
    if (next == value || (next != next && value != value))
        return;
    OnChange(value, next);
    value = next;
    OnChanged(value);
}

void Param::AddEffect(const std::string& source, const Data::ParamEffect& effect) {
    const double next = ValueWith(source, effect);
    Set(Info() ? Info()->range.Clamp(next) : next);
}

void Param::RemoveEffect(const std::string&, const Data::ParamEffect& effect) {
    if (!effect.isMultiplier)
        Set(value - effect.value);
    else if (effect.value != 0) // what a factor of 0 wiped out doesn't come back
        Set(value / effect.value);
}

std::string Param::ToString(const IParam& param) {
    const Data::ParamInfo* const info = param.Info();
    return (info && info->id ? info->id->ToLocalizationId() : "NoId") + "=" + param.FormattedValue();
}

double Param::ValueWith(const std::string&, const Data::ParamEffect& effect) const {
    return effect.isMultiplier ? value * effect.value : value + effect.value;
}

} // namespace Game::Controller
