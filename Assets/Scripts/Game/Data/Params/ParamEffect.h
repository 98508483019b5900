// How units, modules, items and bonuses change parameters.
#pragma once

#include "Game/Data/Ids/Ids.h"

namespace Engine {
struct Color;
}

namespace Game::Data {

class ParamsInfo;

struct ParamEffect {
    ParamId* param = nullptr;
    bool isMultiplier = false;
    double value = 0; // added; of a multiplier the part beyond 1: 0.1 is 10 percent more

    // Reads a table's cell: "15" adds, "10%" multiplies. None when it is no number or the parameter is none.
    static std::optional<ParamEffect> TryParse(ParamId* param, std::string_view text, double valueMultiplier = 1);

    void UpdateValue(double newValue, bool positive) { value = positive ? newValue : -newValue; }
    std::string ToString() const; // "ParamId::Food=25"
    bool operator==(const ParamEffect&) const = default;
    static void Describe(Engine::Description<ParamEffect>& d);
};

class ParamEffects {
public:
    ParamEffects() = default;
    ParamEffects(std::vector<ParamEffect> effects) : effects(std::move(effects)) {}

    auto begin() const { return effects.begin(); }
    auto end() const { return effects.end(); }
    size_t Count() const { return effects.size(); }
    // The first effect on that parameter; none when there is none.
    const ParamEffect* TryGet(const ParamId* param) const&;
    void TryGet(const ParamId* param) && = delete; // it would point to what is gone

    // Rich text for players: icon and signed value of each effect whose parameter is described, the last one first.
    std::string Format(const ParamsInfo& infos, const Engine::Color& positiveColor,
                       const Engine::Color& negativeColor) const;

    static void Describe(Engine::Description<ParamEffects>& d);

private:
    std::vector<ParamEffect> effects;
};

} // namespace Game::Data
