// More income for a while. One timer serves all locations, and is saved. A manager makes it needless for good.
#pragma once

#include "Game/Data/Params/ParamEffect.h"
#include "engine/runtime/DateTime.h"
#include "packages/helpers/Reactive/ReactiveValue.h"

namespace Core {
class TimeController;
}
namespace Game::Data {
class IncomeMultiplierInfo;
}

namespace Game::Controller {

class BonusesController;
class IBonusController;
class IParamsContainer;

class IncomeMultiplierController final : public Engine::Trackable {
public:
    static constexpr const char* TimerId = "IncomeMultiplierController";

    IncomeMultiplierController(const Data::IncomeMultiplierInfo& info, Core::TimeController& time,
                               IParamsContainer& params, BonusesController& bonuses);

    // One more slice, as far as there is room for it.
    void AddTime();
    // How much more there is: 1 when it is over, 0 before it has ever begun.
    Korvane::Helpers::IReadOnlyReactive<float>& CurrentMultiplier() { return currentMultiplier; }
    // How many times as much the location earns meanwhile, or for good once there is a manager. Other bonuses add up
    // with it instead of multiplying it.
    Korvane::Helpers::IReadOnlyReactive<float>& Gain() { return gain; }
    // False once there is a manager.
    Korvane::Helpers::IReadOnlyReactive<bool>& IsActive() { return isActive; }
    Engine::Event<Engine::TimeSpan> OnAddedMultiplierTime;
    // Switches it off for good, as a manager does. The location's scope calls it, too, but when the game ends nothing
    // changes any more.
    void Dispose();

private:
    static constexpr const char* EffectSource = "IncomeMultiplierController";

    void UpdateGain();
    void ApplyEffect();
    void DiscardEffect();
    void OnBonus(IBonusController* bonus);
    void Disable();

    const Data::IncomeMultiplierInfo& info;
    Core::TimeController& time;
    IParamsContainer& params;
    BonusesController& bonuses;
    Data::ParamEffect effect;
    double managers = 0; // what they add for good
    Korvane::Helpers::ReactiveValue<float> currentMultiplier, gain;
    Korvane::Helpers::ReactiveValue<bool> isActive{true};
};

} // namespace Game::Controller
